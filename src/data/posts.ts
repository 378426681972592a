import { Notifier } from "~/core/notifier";
import type { ContentMetadata } from "./models/post";
import { signedIn } from "./session";
import { likedPosts, reportedPosts, savedPosts } from "./store/interaction-sets";

/** What can change about a post while it is on show somewhere. */
export interface PostState {
  readonly likeCount: number;
  readonly commentCount: number;
  readonly repostCount: number;
  readonly isLiked: boolean;
  readonly isSaved: boolean;
  readonly isReported: boolean;
  readonly isPublic: boolean;
  readonly isDeleted: boolean;
}

const table = new Map<string, PostState>();
const underWay = new Map<string, number>();

/** Told the id of every post whose state has changed. */
export const postChanged = new Notifier<string>("");

const marksOf = (postId: string) => ({
  isLiked: likedPosts.has(postId),
  isSaved: savedPosts.has(postId),
  isReported: reportedPosts.has(postId),
});

function fromReply(post: ContentMetadata): PostState {
  const { staticMetadata, dynamicMetadata } = post;
  return {
    likeCount: dynamicMetadata?.likeCount ?? 0,
    commentCount: dynamicMetadata?.commentCount ?? 0,
    repostCount: dynamicMetadata?.repostCount ?? 0,
    ...marksOf(post.postId),
    isPublic: staticMetadata?.isPublic ?? true,
    isDeleted: false,
  };
}

/**
 * Posts by id. Lists keep posts as they were loaded; what changes lives here, once, and every view reads a post
 * through it. So a like shows everywhere, and no count moves twice.
 */
export const posts = {
  /** Takes in freshly loaded posts. Where an act is still under way, the entry stays as the user sees it. */
  add(loaded: readonly ContentMetadata[]): void {
    for (const post of loaded) {
      if (underWay.has(post.postId)) continue;
      table.set(post.postId, fromReply(post));
      postChanged.set(post.postId);
    }
  },

  has: (postId: string): boolean => table.has(postId),

  of(post: ContentMetadata): PostState {
    let state = table.get(post.postId);
    if (!state) {
      state = fromReply(post);
      table.set(post.postId, state);
    }
    return state;
  },

  /** Changes a post that is known here; others are read from the server when they are shown. */
  change(postId: string, change: (state: PostState) => Partial<PostState>): void {
    const state = table.get(postId);
    if (!state) return;
    table.set(postId, { ...state, ...change(state) });
    postChanged.set(postId);
  },

  /** Takes over what the account has done, once all of that was loaded anew. */
  readMarks(): void {
    for (const postId of table.keys()) {
      if (!underWay.has(postId)) posts.change(postId, () => marksOf(postId));
    }
  },

  /** Keeps replies from overwriting a post until `act` has ended, whatever its end. */
  async during<Result>(postId: string, act: () => Promise<Result>): Promise<Result> {
    underWay.set(postId, (underWay.get(postId) ?? 0) + 1);
    try {
      return await act();
    } finally {
      const left = underWay.get(postId)! - 1;
      if (left > 0) underWay.set(postId, left);
      else underWay.delete(postId);
    }
  },
};

// A guest's posts stay on the screen when they sign in.
signedIn.listen(() => posts.readMarks());
