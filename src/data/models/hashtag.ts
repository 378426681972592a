import { type Infer, integer, list, record, text } from "../record";
import { links } from "./links";
import { ContentMetadata, Tag } from "./post";
import { ContentMetadataResource } from "./post-lists";

export const TagStatics = record({ tagName: text, tagPostsCount: integer, tagSubscribersCount: integer });
export type TagStatics = Infer<typeof TagStatics>;

/** A hashtag's own page. */
export const HashtagResponse = record({
  tagStatisticsResource: TagStatics,
  contentMetadataResources: list(ContentMetadata, { wrapped: true }),
  links,
});
export type HashtagResponse = Infer<typeof HashtagResponse>;

/** One trending hashtag with some of its posts. */
export const TrendingTagContent = record(
  { contentMetadataResources: ContentMetadataResource, tagName: text },
  undefined,
  { links },
);
export type TrendingTagContent = Infer<typeof TrendingTagContent>;

const TrendingTagsItemResponseResources = record({ content: list(TrendingTagContent) }, undefined, {
  links,
});

export const HashtagTrendingResponse = record(
  { trendingTagsItemResponseResources: TrendingTagsItemResponseResources.required(), links },
  undefined,
  { count: integer },
);
export type HashtagTrendingResponse = Infer<typeof HashtagTrendingResponse>;

/** Hashtags that a search found. */
export const TagStatisticsResources = record({
  tagStatisticsResource: list(Tag, { wrapped: true }).as("tagStatisticsResources"),
  links,
});
export type TagStatisticsResources = Infer<typeof TagStatisticsResources>;

/** A hashtag that a page follows. */
export const TagListContent = record({ tagName: text, links });
export type TagListContent = Infer<typeof TagListContent>;
