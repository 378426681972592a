/*
 * Describes the shapes of the server's answers about hashtags, built from `record` and `list`. The
 * trending answer is nested: `HashtagTrendingResponse` holds a resource whose `content` lists
 * `TrendingTag` items, which bring some posts along.
 */
import { links } from "../links";
import { Post, Tag } from "../posts/post";
import { EmbeddedPosts } from "../posts/post-lists";
import { type Infer, integer, list, record, text } from "../record";

export const TagStatics = record({ tagName: text, tagPostsCount: integer, tagSubscribersCount: integer });
/**
 * Inferred from the constant of the same name, so the two can't drift apart, and one import brings
 * both the reader and the type.
 */
export type TagStatics = Infer<typeof TagStatics>;

/** A hashtag's own page. */
export const HashtagResponse = record({
  tagStatisticsResource: TagStatics,
  contentMetadataResources: list(Post, { wrapped: true }),
  links,
});

/** One trending hashtag with some of its posts. */
export const TrendingTag = record({ contentMetadataResources: EmbeddedPosts, tagName: text }, undefined, {
  links,
});
export type TrendingTag = Infer<typeof TrendingTag>;

/**
 * Just the layer between the trending answer and its hashtags, hence not exported.
 */
const TrendingTagsItemResponseResources = record({ content: list(TrendingTag) }, undefined, {
  links,
});

export const HashtagTrendingResponse = record(
  { trendingTagsItemResponseResources: TrendingTagsItemResponseResources.required(), links },
  undefined,
  { count: integer },
);

/** Hashtags that a search found. */
export const TagStatisticsResources = record({
  tagStatisticsResource: list(Tag, { wrapped: true }).as("tagStatisticsResources"),
  links,
});

/** A hashtag that a page follows. */
export const FollowedTag = record({ tagName: text, links });
export type FollowedTag = Infer<typeof FollowedTag>;
