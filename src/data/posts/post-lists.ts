import { links } from "../links";
import { type Infer, list, record, text } from "../record";
import { Comment, Post, Topic } from "./post";

const posts = list(Post, { wrapped: true });

/** A page of posts, with the topics that the explore lists offer beside it. */
export const PostsResponse = record({
  name: text,
  topics: list(Topic, { wrapped: true }),
  posts: posts.as("contentMetadataResources"),
  links,
});
export type PostsResponse = Infer<typeof PostsResponse>;

/** One post, asked for by its id. */
export const PostResponse = record({
  post: Post.as("contentMetadataResource"),
  links,
});

/** A page of posts inside the reply about a page, a hashtag or a sound. */
export const EmbeddedPosts = record({ content: list(Post), links });

export const SavedPostResponse = record({
  contentMetadataResources: posts.as("savedContentMetadataResources"),
  links,
});

export const CommentsResponse = record({ comments: list(Comment, { wrapped: true }), links });
