import IconTrash from "@tabler/icons-react/icons/IconTrash";
import { showFailure, showToast } from "~/core/toast";
import type { Post } from "~/data/posts/post";
import { posts } from "~/data/posts/posts";
import { confirm } from "~/ui/dialogs/confirm-dialog";
import type { PostOperation } from "../post-on-show";
import { reportAction } from "../report-action";
import { text } from "../texts";

async function askAndDelete(post: Post): Promise<void> {
  if (!(await confirm({ question: text("Delete this post?"), accept: text("Delete") }))) return;
  const outcome = await posts.remove(post);
  if (!outcome.ok) return showFailure(outcome);
  reportAction("delete_post");
  showToast(text("Post deleted"));
}

export const deletePost: PostOperation = {
  name: () => text("Delete post"),
  icon: IconTrash,
  run: ({ post }) => void askAndDelete(post),
};
