import { bareTag } from "~/core/bare-tag";
import { mapped, type Outcome } from "~/core/outcome";
import type { ListSource } from "~/core/paged-list";
import { api } from "~/core/server-address";
import { Turns } from "~/core/turns";
import { Interaction } from "../account/interaction";
import { followedTags } from "../account/interaction-sets";
import { setInteraction } from "../account/set-interaction";
import { listPages } from "../http/list-pages";
import { as, sessionRequest } from "../http/request";
import { listInserted } from "../posts/list-insertions";
import { type PostPage, takePosts } from "../posts/load-posts";
import { posts } from "../posts/posts";
import { HashtagResponse, HashtagTrendingResponse, type TagStatics, type TrendingTag } from "./hashtag";

const turns = new Turns();

/** In addresses a hashtag has its "#"; the app's screens name it without. */
const whole = (tag: string): string => `#${bareTag(tag)}`;

const orders = {
  latest: (tag: string) => api`tags/get_latest_contents/${tag}`,
  day: (tag: string) => api`tags/get_hottest_contents/day/${tag}`,
  week: (tag: string) => api`tags/get_hottest_contents/week/${tag}`,
};

/** Hashtags by name, with or without their "#". `followedTags.changed` tells when the user has followed or left one. */
export const hashtags = {
  /** The latest posts with a hashtag, or the liveliest of a day or week. Further ones are a usual list of posts. */
  async load(
    tag: string,
    order: keyof typeof orders = "latest",
  ): Promise<Outcome<PostPage & { tag: TagStatics | null }>> {
    const loaded = await sessionRequest({ url: orders[order](whole(tag)), read: as(HashtagResponse) });
    return mapped(loaded, (reply) => ({
      tag: reply.tagStatisticsResource,
      items: takePosts(reply.contentMetadataResources),
      more: reply.links.more,
    }));
  },

  trending: (): ListSource<TrendingTag> => ({
    url: api`trending/get_trending_tags`,
    load: listPages(HashtagTrendingResponse, ({ trendingTagsItemResponseResources: { content } }) => {
      posts.add(content.flatMap(({ contentMetadataResources }) => contentMetadataResources?.content ?? []));
      return content;
    }),
    keyOf: ({ tagName }) => tagName ?? "",
  }),

  isFollowed: (tag: string): boolean => followedTags.has(bareTag(tag)),

  async follow(tag: string): Promise<Outcome> {
    const tagName = whole(tag);
    const outcome = await turns.take(tagName, () =>
      setInteraction(followedTags, bareTag(tag), true, () =>
        sessionRequest({
          method: "POST",
          // The server reads this one as it reads a form's value, with "+" for a blank.
          url: api`me/follow/tag/${tagName}`.replaceAll("%20", "+"),
          read: as(Interaction),
        }),
      ),
    );
    if (outcome.ok) listInserted.set({ type: "followedTag", tagName });
    return outcome;
  },

  unfollow: (tag: string): Promise<Outcome> =>
    turns.take(whole(tag), () =>
      setInteraction(followedTags, bareTag(tag), false, (follow) =>
        sessionRequest({
          method: "POST",
          url: api`me/unfollow/tag`,
          body: { creationTimestampUuid: follow?.creationTimestampUuid ?? "", id: follow?.id ?? whole(tag) },
          success: [200, 404],
        }),
      ),
    ),
};
