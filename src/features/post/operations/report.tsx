import IconFlag from "@tabler/icons-react/icons/IconFlag";
import { useState } from "react";
import { showFailure, showToast } from "~/core/toast";
import { posts } from "~/data/posts/posts";
import { CornerButton } from "~/ui/buttons/action-buttons";
import { open } from "~/ui/navigation";
import { openSheet, SheetHandle } from "~/ui/sheets/sheet";
import { ensureSignedIn } from "~/ui/sign-in-gate";
import type { PostOnShow, PostOperation } from "../post-on-show";
import { reportAction } from "../report-action";
import { text } from "../texts";
import styles from "./report.module.css";

/** The server knows each by its place here. */
const reasons = () => [
  text("Sexual content"),
  text("Violence"),
  text("Threats"),
  text("Self-harm"),
  text("Fraud"),
  text("False information"),
  text("Spam"),
  text("Advertising"),
  text("I'm not interested"),
];

/** The place of the chosen reason; nothing when the user turns away. */
const askReason = (): Promise<number | undefined> =>
  openSheet<number>(
    ({ close }) => (
      <>
        <SheetHandle />
        <ul className={styles.reasons}>
          {reasons().map((reason, category) => (
            <li key={reason}>
              <button type="button" onClick={() => close(category)}>
                {reason}
              </button>
            </li>
          ))}
        </ul>
      </>
    ),
    { label: text("Report") },
  ).closed;

const askDescription = (category: number): Promise<string | undefined> =>
  open<string>("dialog", ({ close }) => <Description category={category} close={close} />, {
    label: text("Report"),
  }).closed;

function Description({ category, close }: { category: number; close: (description?: string) => void }) {
  const [description, setDescription] = useState("");
  return (
    <form
      className={styles.description}
      onSubmit={(event) => {
        event.preventDefault();
        close(description);
      }}
    >
      <label>
        {text("Description ({reason})", { reason: reasons()[category]! })}
        <input
          // biome-ignore lint/a11y/noAutofocus: the dialog opens for this field alone.
          autoFocus
          dir="auto"
          value={description}
          onChange={(event) => setDescription(event.target.value)}
        />
      </label>
      <CornerButton filled onClick={() => close(description)}>
        {text("Send")}
      </CornerButton>
      <CornerButton onClick={() => close()}>{text("Cancel")}</CornerButton>
    </form>
  );
}

async function askAndReport({ post, seenIn }: PostOnShow): Promise<void> {
  if (!(await ensureSignedIn())) return;
  const category = await askReason();
  if (category === undefined) return;
  const description = await askDescription(category);
  if (description === undefined) return;
  const outcome = await posts.report(post.postId, category, description, seenIn);
  if (!outcome.ok) return showFailure(outcome);
  reportAction("report_post");
  showToast(text("Thank you! The post was reported."));
}

export const report: PostOperation = {
  name: () => text("Report"),
  icon: IconFlag,
  run: (shown) => void askAndReport(shown),
};
