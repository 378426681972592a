import { type EnvType, environmentName } from "~/core/enumerations";
import type { Place } from "~/data/api/post-repository";
import { excludedPosts } from "~/data/store/explore-store";
import { addToTrackingDB } from "~/data/tracking";

/** Lists about one thing, which the server wants to know. */
const about: readonly EnvType[] = [
  ...(["PAGE_RECENT", "PAGE_HOTTEST", "TAG_RECENT", "TAG_DAY", "TAG_WEEK"] as const),
  ...(["TOPIC_DAY", "TOPIC_WEEK", "SEARCH_POST", "SIMILAR"] as const),
];

/** Reports that the user has seen the post, once for each list. Explore doesn't offer it again as something new. */
export function trackView(postId: string, { env, envObject }: Place): void {
  addToTrackingDB({
    action: "POST_VIEW",
    env: environmentName(env),
    envObject: about.includes(env) ? envObject : null,
    object: postId,
    type: "FEED",
  });
  if (env === "SIMILAR") excludedPosts.add(postId);
}
