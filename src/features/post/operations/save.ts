import IconBookmark from "@tabler/icons-react/icons/IconBookmark";
import { showFailure, showToast } from "~/core/toast";
import { posts } from "~/data/posts/posts";
import { ensureSignedIn } from "~/ui/navigation/sign-in-gate";
import type { PostOnShow, PostOperation } from "../post-on-show";
import { reportAction } from "../report-action";
import { text } from "../texts";

async function toggleSave({ post, state, seenIn }: PostOnShow): Promise<void> {
  if (!(await ensureSignedIn())) return;
  const isSaved = !state.isSaved;
  const outcome = await posts.setSaved(post, isSaved, seenIn);
  if (!outcome.ok) return showFailure(outcome);
  if (!isSaved) return;
  reportAction("save_post");
  showToast(text("Post saved"));
}

export const save: PostOperation = {
  name: ({ state }) => text(state.isSaved ? "Remove from saved" : "Save"),
  icon: IconBookmark,
  run: (shown) => void toggleSave(shown),
};
