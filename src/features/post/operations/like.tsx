import IconHeartFilled from "@tabler/icons-react/icons/IconHeartFilled";
import { showFailure } from "~/core/toast";
import { posts } from "~/data/posts/posts";
import { go } from "~/ui/navigation/screens";
import { ensureSignedIn } from "~/ui/navigation/sign-in-gate";
import { text } from "../first-texts";
import type { PostOnShow, PostOperation } from "../post-on-show";

/** Likes a post, or takes the like back. */
export async function toggleLike({ post, state, seenIn }: PostOnShow): Promise<void> {
  if (!(await ensureSignedIn())) return;
  const outcome = await posts.setLiked(post, !state.isLiked, seenIn);
  if (!outcome.ok) showFailure(outcome);
}

export const like: PostOperation = {
  name: () => text("Like"),
  icon: IconHeartFilled,
  ColumnIcon: ({ state }) => <IconHeartFilled size={33} color={state.isLiked ? "#c62828" : "#fff"} />,
  isOn: ({ state }) => state.isLiked,
  run: (shown) => void toggleLike(shown),
  count: {
    of: ({ post, state }) => state.likeCount + Math.max(0, post.dynamicMetadata?.repostLikeCount ?? 0),
    name: (count) => (count === 1 ? text("1 like") : text("{count} likes", { count })),
    open: ({ post }) => void go("likers", { post }),
  },
};
