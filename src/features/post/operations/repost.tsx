import IconRepeat from "@tabler/icons-react/icons/IconRepeat";
import { showToastTimeOut } from "~/core/toast";
import { text } from "~/core/translations";
import { repost as repeatPost } from "~/data/made-posts";
import type { ContentMetadata } from "~/data/models/post";
import { confirm } from "~/ui/dialogs/confirm-dialog";
import { ensureSignedIn } from "~/ui/sign-in-gate";
import { openReposters } from "../../feed/open-people-of-post";
import type { SideOperation } from "../post-on-show";

/** Whoever reposts a repost repeats the original. */
async function askAndRepost({ postId, staticMetadata }: ContentMetadata): Promise<void> {
  const question = {
    question: text("Repost This Content"),
    detail: text("By reposting,you can introduce content you find interesting to other people"),
    accept: text("Repost"),
  };
  if (!(await confirm(question)) || !(await ensureSignedIn())) return;
  const original = staticMetadata?.repost ? staticMetadata.mainPostId : postId;
  if (!(await repeatPost(original ?? postId))) showToastTimeOut();
}

export const repost: SideOperation = {
  name: "Repost",
  Icon: () => <IconRepeat size={28} stroke={2.5} />,
  appliesTo: ({ post, state }) => post.staticMetadata?.preventRepost === false && state.isPublic,
  run: ({ post }) => void askAndRepost(post),
  count: {
    // Whoever reposts a repost repeats the original, which counts it.
    of: ({ post, state }) => (post.staticMetadata?.repost ? null : state.repostCount),
    open: ({ post, state }) => state.repostCount > 0 && void openReposters(post),
  },
};
