import IconTrash from "@tabler/icons-react/icons/IconTrash";
import { useNotifier } from "~/ui/hooks/use-notifier";
import { text } from "../texts";
import styles from "./canvas.module.css";
import type { DeleteZone } from "./delete-zone";

/** The bin that comes up while an item moves; it grows when the item is over it. */
export function DeleteTarget({ zone }: { zone: DeleteZone }) {
  const isMoving = useNotifier(zone.isMoving);
  const isOver = useNotifier(zone.isOver);
  return (
    <div className={styles.deleteTarget} data-shown={isMoving || undefined} data-over={isOver || undefined}>
      <p>{isOver ? text("Drop to delete") : text("Drag to delete")}</p>
      <span
        ref={(bin) => {
          zone.target = bin;
        }}
      >
        <IconTrash size={30} />
      </span>
    </div>
  );
}
