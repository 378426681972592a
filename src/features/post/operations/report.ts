import IconFlag from "@tabler/icons-react/icons/IconFlag";
import { showFailure, showToast } from "~/core/toast";
import { posts } from "~/data/posts/posts";
import { whenLoaded } from "~/ui/dialogs/with-loading";
import { ensureSignedIn } from "~/ui/navigation/sign-in-gate";
import type { PostOnShow, PostOperation } from "../post-on-show";
import { reportAction } from "../report-action";
import { text } from "../texts";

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
  text("I’m not interested"),
];

async function askAndReport({ post, seenIn }: PostOnShow): Promise<void> {
  if (!(await ensureSignedIn())) return;
  const form = await whenLoaded(import("~/ui/dialogs/ask-report"));
  const report = await form?.askReport(reasons());
  if (!report) return;
  const outcome = await posts.report(post.postId, report.category, report.description, seenIn);
  if (!outcome.ok) return showFailure(outcome);
  reportAction("report_post");
  showToast(text("Thank you! The post was reported."));
}

export const report: PostOperation = {
  name: () => text("Report"),
  icon: IconFlag,
  run: (shown) => void askAndReport(shown),
};
