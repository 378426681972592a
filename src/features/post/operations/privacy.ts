import IconLock from "@tabler/icons-react/icons/IconLock";
import { showToast, showToastTimeOut } from "~/core/toast";
import { text } from "~/core/translations";
import { postRepository } from "~/data/api/post-repository";
import { posts } from "~/data/posts";
import { confirm } from "~/ui/dialogs/confirm-dialog";
import type { MenuOperation, PostOnShow } from "../post-on-show";

async function togglePrivacy({ post, state }: PostOnShow): Promise<void> {
  const isPublic = !state.isPublic;
  const question = {
    question: text("Private post"),
    detail: text("By privating post all reposted of this post will remove too"),
  };
  if (!isPublic && !(await confirm(question))) return;
  const status = await postRepository.privatePost(post.postId, isPublic);
  if (status === 200) {
    posts.change(post.postId, () => ({ isPublic }));
    const done = isPublic
      ? "This post has been successfully public"
      : "This post has been successfully private";
    showToast(text(done));
  } else if (status === 417) {
    const recent = isPublic
      ? "This post has been public for the past week"
      : "This post has been private for the past week";
    showToast(text(recent));
  } else if (status === null) showToastTimeOut();
}

/** Shows a post to everybody, or to followers alone. */
export const privacy: MenuOperation = {
  title: ({ state }) => text(state.isPublic ? "Private" : "Public"),
  icon: IconLock,
  run: (shown) => void togglePrivacy(shown),
};
