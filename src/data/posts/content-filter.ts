import { reportedPosts } from "../account/interaction-sets";
import { relations } from "../people/relations";
import { excludedPosts } from "./explore-store";
import type { Post } from "./post";

type Posts = readonly Post[];

export const isReported = ({ postId }: Post): boolean => reportedPosts.has(postId);

export function isOfBlockedPage({ staticMetadata }: Post): boolean {
  const page = staticMetadata?.page;
  return page != null && relations.of(page).isBlocked;
}

/** What is hidden here is left out by the server the next time. */
function without(posts: Posts, isHidden: (post: Post) => boolean): Post[] {
  excludedPosts.add(...posts.filter(isHidden).map((post) => post.postId));
  return posts.filter((post) => !isHidden(post));
}

/** For a page's own profile, which may belong to a blocked page. */
export const filterBlockedPage = (posts: Posts) => without(posts, isReported);

/** For every other list: hides posts that the user has reported, and those of pages that the user has blocked. */
export const filterBlockedPageAndPost = (posts: Posts) =>
  without(posts, (post) => isReported(post) || isOfBlockedPage(post));
