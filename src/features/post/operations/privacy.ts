import IconLock from "@tabler/icons-react/icons/IconLock";
import { showFailure, showToast } from "~/core/toast";
import { posts } from "~/data/posts/posts";
import { confirm } from "~/ui/dialogs/confirm-dialog";
import type { PostOnShow, PostOperation } from "../post-on-show";
import { text } from "../texts";

async function togglePrivacy({ post, state }: PostOnShow): Promise<void> {
  const isPublic = !state.isPublic;
  const question = {
    question: text("Make this post private?"),
    detail: text("Making this post private also removes all of its reposts."),
    accept: text("Make private"),
  };
  if (!isPublic && !(await confirm(question))) return;
  const outcome = await posts.setPublic(post.postId, isPublic);
  if (outcome.ok) {
    const who = isPublic ? "Everyone can see this post now." : "Only your followers can see this post now.";
    showToast(text(who));
  } else if (outcome.status === 417) {
    showToast(
      text("You changed who can see this post less than a week ago. Try again when a week has passed."),
    );
  } else showFailure(outcome);
}

/** Shows a post to everybody, or to followers alone. */
export const privacy: PostOperation = {
  name: ({ state }) => text(state.isPublic ? "Make private" : "Make public"),
  icon: IconLock,
  run: (shown) => void togglePrivacy(shown),
};
