import { type Infer, list, record, text } from "../record";
import { links } from "./links";
import { Comment, ContentMetadata, Topic } from "./post";

const posts = list(ContentMetadata, { wrapped: true });

/** A page of posts, with the topics that the explore lists offer beside it. */
export const ContentsListResponse = record({
  name: text,
  topics: list(Topic, { wrapped: true }),
  contentMetadataList: posts.as("contentMetadataResources"),
  links,
});
export type ContentsListResponse = Infer<typeof ContentsListResponse>;

/** One post, asked for by its id. */
export const ContentResponse = record({
  contentMetadata: ContentMetadata.as("contentMetadataResource"),
  links,
});
export type ContentResponse = Infer<typeof ContentResponse>;

/** A page of posts inside the reply about a page, a hashtag or a sound. */
export const ContentMetadataResource = record({ content: list(ContentMetadata), links });
export type ContentMetadataResource = Infer<typeof ContentMetadataResource>;

export const SavedPostResponse = record({
  contentMetadataResources: posts.as("savedContentMetadataResources"),
  links,
});
export type SavedPostResponse = Infer<typeof SavedPostResponse>;

export const CommentsResponse = record({ comments: list(Comment, { wrapped: true }), links });
export type CommentsResponse = Infer<typeof CommentsResponse>;
