import { excludedPosts } from "~/data/posts/explore-store";
import type { ListName, SeenIn } from "~/data/posts/seen-in";
import { track } from "~/data/reports/tracking";

/** Lists of which the server wants to know what they are about. */
const subjectLists: readonly ListName[] = [
  ...(["PAGE_RECENT", "PAGE_HOTTEST", "TAG_RECENT", "TAG_DAY", "TAG_WEEK"] as const),
  ...(["TOPIC_DAY", "TOPIC_WEEK", "SEARCH_POST", "SIMILAR"] as const),
];

/** Reports that the user has seen the post, once for each list. Explore doesn't offer it again as something new. */
export function trackView(postId: string, { list, about }: SeenIn): void {
  const seenIn = { list, about: subjectLists.includes(list) ? about : null };
  track({ action: "POST_VIEW", seenIn, object: postId, type: "FEED" });
  if (list === "SIMILAR") excludedPosts.add(postId);
}
