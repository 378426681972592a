import IconRepeat from "@tabler/icons-react/icons/IconRepeat";
import { showFailure } from "~/core/toast";
import type { Post } from "~/data/posts/post";
import { posts } from "~/data/posts/posts";
import { confirm } from "~/ui/dialogs/confirm-dialog";
import { go } from "~/ui/navigation/screens";
import { ensureSignedIn } from "~/ui/navigation/sign-in-gate";
import { text } from "../first-texts";
import type { PostOperation } from "../post-on-show";

async function askAndRepost(post: Post): Promise<void> {
  const question = {
    question: text("Repost this?"),
    detail: text("Your followers will see it, too."),
    accept: text("Repost"),
  };
  if (!(await confirm(question)) || !(await ensureSignedIn())) return;
  const outcome = await posts.repost(post);
  if (!outcome.ok) showFailure(outcome);
}

export const repost: PostOperation = {
  name: () => text("Repost"),
  icon: IconRepeat,
  appliesTo: ({ post, state }) => post.staticMetadata?.preventRepost === false && state.isPublic,
  run: ({ post }) => void askAndRepost(post),
  count: {
    // Whoever reposts a repost repeats the original, which counts it.
    of: ({ post, state }) => (post.staticMetadata?.repost ? null : state.repostCount),
    name: (count) => (count === 1 ? text("1 repost") : text("{count} reposts", { count })),
    open: ({ post, state }) => state.repostCount > 0 && void go("reposters", { post }),
  },
};
