import { Page } from "~/data/people/page";
import { type ProfileResponseSuggestion, ProfileStatics } from "~/data/people/profile";
import type { Post } from "~/data/posts/post";

export type SuggestedUsers = readonly ProfileResponseSuggestion[];

/** What stands at one place of a feed: a post, or some suggested users together. */
export type FeedItem = Post | SuggestedUsers;

export const isSuggestion = (item: FeedItem): item is SuggestedUsers => Array.isArray(item);

export const isPost = (item: FeedItem | undefined): item is Post => item !== undefined && !isSuggestion(item);

/** Names an item among the others of its feed. After the last one there is none: the empty text. */
export function itemKey(item: FeedItem | undefined): string {
  if (!item) return "";
  return isSuggestion(item) ? `with ${item[0]?.pageStatisticsResource?.name}` : item.postId;
}

/** A suggested user in the form that other lists have. */
export function pageOf({ pageStatisticsResource }: ProfileResponseSuggestion): Page {
  const { name, title, links, followStatus, hasBlockedByUser } =
    pageStatisticsResource ?? ProfileStatics.create({});
  return Page.create({
    ...{ pageId: name, title, links, followStatus },
    hasBlockedByUser: hasBlockedByUser ?? false,
  });
}
