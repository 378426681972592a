import type { ListPage } from "~/core/paged-list";
import { filterBlockedPageAndPost } from "~/data/content-filter";
import type { ContentMetadata } from "~/data/models/post";
import type { ContentsListResponse } from "~/data/models/post-lists";
import { posts } from "~/data/posts";
import { relations } from "~/data/relations";

export type PostPage = ListPage<ContentMetadata>;

export const postKey = ({ postId }: ContentMetadata): string => postId;

/** Takes in posts as they come from the server, and gives those that the user wants to see. */
export function takePosts(loaded: readonly ContentMetadata[]): readonly ContentMetadata[] {
  posts.add(loaded);
  relations.add(loaded.flatMap(({ staticMetadata }) => staticMetadata?.page ?? []));
  return filterBlockedPageAndPost(loaded);
}

export const takePage = (reply: ContentsListResponse | null): PostPage | null =>
  reply && { items: takePosts(reply.contentMetadataList), more: reply.links.more };
