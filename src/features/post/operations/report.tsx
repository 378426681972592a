import IconFlag from "@tabler/icons-react/icons/IconFlag";
import { useState } from "react";
import { showToast, showToastTimeOut } from "~/core/toast";
import { text } from "~/core/translations";
import { postRepository } from "~/data/api/post-repository";
import { posts } from "~/data/posts";
import { reportedPosts } from "~/data/store/interaction-sets";
import { CornerButton } from "~/ui/buttons/action-buttons";
import { open } from "~/ui/navigation";
import { openSheet, SheetHandle } from "~/ui/sheets/sheet";
import { ensureSignedIn } from "~/ui/sign-in-gate";
import type { MenuOperation, PostOnShow } from "../post-on-show";
import { reportAction } from "../report-action";
import styles from "./report.module.css";

const reasons = [
  "SEXUAL_CONTENT",
  "VIOLENCE",
  "THREATENING",
  "SELF_HARM",
  "FRAUD",
  "FAKE_NEWS",
  "SPAM",
  "ADVERTISEMENT",
  "NOT_INTERESTED",
] as const;

/** The reason's place in the list, which is how the server knows it; nothing when the user turns away. */
const askReason = (): Promise<number | undefined> =>
  openSheet<number>(
    ({ close }) => (
      <>
        <SheetHandle />
        <ul className={styles.reasons}>
          {reasons.map((reason, category) => (
            <li key={reason}>
              <button type="button" onClick={() => close(category)}>
                {text(reason)}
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
        {text("Discription")} ({text(reasons[category]!)})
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

async function askAndReport({ post, place }: PostOnShow): Promise<void> {
  if (!(await ensureSignedIn())) return;
  const category = await askReason();
  if (category === undefined) return;
  const description = await askDescription(category);
  if (description === undefined) return;
  const done = await postRepository.addReportPost(post.postId, String(category), description, place);
  if (done) {
    reportedPosts.add(post.postId);
    posts.change(post.postId, () => ({ isReported: true }));
    reportAction("report_post");
    showToast(text("Thank You! Post Reported"), { place: "bottom" });
  } else if (done === null) showToastTimeOut();
}

export const report: MenuOperation = {
  title: () => text("Report"),
  icon: IconFlag,
  run: (shown) => void askAndReport(shown),
};
