/*
 * Shows rows that are swiped to reveal actions, with buttons that work on the whole list. One
 * `SwipeActionController` is handed to each row; the buttons below use it to close them and to
 * switch editing on or off. The texts, the number of actions and the row that goes away are
 * matched by index.
 */
import IconFlag from "@tabler/icons-react/icons/IconFlag";
import IconTrash from "@tabler/icons-react/icons/IconTrash";
import { useState } from "react";
import { showToast } from "~/core/toast";
import { useNotifier } from "~/ui/hooks/use-notifier";
import { ActionDisc } from "~/ui/swipe-row/action-disc";
import { SwipeActionController } from "~/ui/swipe-row/swipe-action-controller";
import { SwipeableRow } from "~/ui/swipe-row/swipeable-row";
import { Example } from "../example";
import styles from "./swipe-rows.module.css";

const trash = (
  <ActionDisc>
    <IconTrash />
  </ActionDisc>
);
const flag = (
  <ActionDisc>
    <IconFlag />
  </ActionDisc>
);
/**
 * The order matters: index 3 is the row with two actions, index 4 has none, and index 5 is the one
 * removed on "Delete". Texts are keys as well, so no two may be equal.
 */
const comments = [
  "چه عکس قشنگی! کجا گرفتی؟",
  "Wonderful colours",
  "عالی بود، ممنون از شما",
  "A row with two actions",
  "This one has no action",
  "Deleting this one folds it up",
];

export default function SwipeRows() {
  const [controller] = useState(() => new SwipeActionController());
  // Subscribes to the selection, so that the count on the button below follows it.
  const selected = useNotifier(controller.selected);
  return (
    <>
      <Example title="Swipe a row to the left">
        <div className={styles.rows}>
          {comments.map((comment, index) => (
            <SwipeableRow
              key={comment}
              index={index}
              controller={controller}
              actions={[
                {
                  name: "Delete",
                  icon: trash,
                  // Passes true only for index 5, the last row; the others complete without being
                  // removed. The `slice` after this list keeps its first actions: 1 leaves
                  // "Delete" alone, 2 keeps "Report" too, and 0 leaves nothing.
                  onClick: (complete: (remove?: boolean) => void) => complete(index === 5),
                },
                { name: "Report", icon: flag, onClick: () => showToast("Report") },
              ].slice(0, [1, 1, 1, 2, 0, 1][index])}
            >
              <button type="button" className={styles.row} onClick={() => showToast(comment)}>
                <b>Sara</b>
                <span>{comment}</span>
              </button>
            </SwipeableRow>
          ))}
        </div>
      </Example>
      <Example title="The controller of the list">
        <button type="button" onClick={() => controller.closeAll()}>
          Close all
        </button>
        <button type="button" onClick={() => controller.isEditing.set(!controller.isEditing.value)}>
          Select rows: {selected.size}
        </button>
      </Example>
    </>
  );
}
