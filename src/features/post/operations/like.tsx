import IconHeartFilled from "@tabler/icons-react/icons/IconHeartFilled";
import { showToast, showToastTimeOut } from "~/core/toast";
import { text } from "~/core/translations";
import { postRepository } from "~/data/api/post-repository";
import type { ContentMetadata } from "~/data/models/post";
import { posts } from "~/data/posts";
import { likedPosts } from "~/data/store/interaction-sets";
import { ensureSignedIn } from "~/ui/sign-in-gate";
import { openLikers } from "../../feed/open-people-of-post";
import type { PostOnShow, SideOperation } from "../post-on-show";

const underWay = new Set<string>();

/** Who changes their mind more often than this about one post has to wait until it is loaded again. */
const mostChanges = 6;
const changes = new WeakMap<ContentMetadata, number>();

/** Likes a post, or takes the like back. The user sees it at once; the server's refusal turns it round again. */
export async function toggleLike({ post, place }: PostOnShow): Promise<void> {
  const { postId, staticMetadata } = post;
  const isLiked = likedPosts.has(postId);
  if (underWay.has(postId) || !(await ensureSignedIn())) return;
  // Whoever has just signed in may have liked it before, or tapped twice.
  if (underWay.has(postId) || likedPosts.has(postId) !== isLiked) return;
  const changed = changes.get(post) ?? 0;
  if (changed >= mostChanges) return showToast(text("Keep Calm and Try Again Later!"));
  const like = likedPosts.find(postId);
  const show = (isLiked: boolean) =>
    posts.change(postId, ({ likeCount }) => ({ isLiked, likeCount: likeCount + (isLiked ? 1 : -1) }));

  underWay.add(postId);
  show(!like);
  try {
    await posts.during(postId, async () => {
      const answer = like
        ? await postRepository.likeRemove(like)
        : await postRepository.likeAdd(postId, staticMetadata?.page?.pageId ?? "", place);
      if (answer === 200 || (answer && typeof answer === "object")) changes.set(post, changed + 1);
      if (answer === 200 || answer === 404) likedPosts.remove(postId);
      else if (answer && typeof answer === "object") likedPosts.add({ ...answer, id: postId });
      else {
        show(like !== null);
        if (answer) showToast(text("Try again in a few seconds"));
        else showToastTimeOut();
      }
    });
  } finally {
    underWay.delete(postId);
  }
}

export const like: SideOperation = {
  name: "Like",
  Icon: ({ state }) => <IconHeartFilled size={33} color={state.isLiked ? "#c62828" : "#fff"} />,
  isOn: ({ state }) => state.isLiked,
  run: (shown) => void toggleLike(shown),
  count: {
    of: ({ post, state }) => state.likeCount + Math.max(0, post.dynamicMetadata?.repostLikeCount ?? 0),
    open: ({ post }) => void openLikers(post),
  },
};
