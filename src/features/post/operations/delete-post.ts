import IconTrash from "@tabler/icons-react/icons/IconTrash";
import { showToast, showToastTimeOut } from "~/core/toast";
import { text } from "~/core/translations";
import { postRepository } from "~/data/api/post-repository";
import type { ContentMetadata } from "~/data/models/post";
import { posts } from "~/data/posts";
import { confirm } from "~/ui/dialogs/confirm-dialog";
import type { MenuOperation } from "../post-on-show";
import { reportAction } from "../report-action";

async function askAndDelete({ postId, staticMetadata }: ContentMetadata): Promise<void> {
  if (!(await confirm({ question: text("Do you want to delete post?") }))) return;
  const status = await postRepository.deletePost(postId);
  if (status === null) showToastTimeOut();
  else if (status === 429) showToast(text("Keep Calm and Try Again Later!"));
  else if (status !== 200) showToast(text("An Error Occurred Try Again Later!"));
  else {
    reportAction("delete_post");
    showToast(text("Post Deleted"), { place: "bottom" });
    const { repost, mainPostId } = staticMetadata ?? {};
    if (repost && mainPostId) {
      posts.change(mainPostId, ({ repostCount }) => ({ repostCount: Math.max(0, repostCount - 1) }));
    }
    posts.change(postId, () => ({ isDeleted: true }));
  }
}

export const deletePost: MenuOperation = {
  title: () => text("Delete Post"),
  icon: IconTrash,
  run: ({ post }) => void askAndDelete(post),
};
