import { mapped, type Outcome } from "~/core/outcome";
import type { ListPage } from "~/core/paged-list";
import { api, withPageSize } from "~/core/server-address";
import { hearOf } from "../account/acts";
import { savedPosts } from "../account/interaction-sets";
import { as, request, sessionRequest } from "../http/request";
import { relations } from "../people/relations";
import { filterBlockedPageAndPost } from "./content-filter";
import { excludedPosts, type Interval } from "./explore-store";
import type { Post } from "./post";
import { PostsResponse, SavedPostResponse } from "./post-lists";
import { posts } from "./posts";

export type PostPage = ListPage<Post>;

export const postKey = ({ postId }: Post): string => postId;

/** Takes in posts as they come from the server, and gives those that the user wants to see. */
export function takePosts(loaded: readonly Post[]): readonly Post[] {
  posts.add(loaded);
  relations.add(loaded.flatMap(({ staticMetadata }) => staticMetadata?.page ?? []));
  return filterBlockedPageAndPost(loaded);
}

export const toPostPage = (reply: PostsResponse): PostPage => ({
  items: takePosts(reply.posts),
  more: reply.links.more,
});

/** A page of any list of posts: the first one by its address, each further one by the `more` link of the one before. */
export const loadPosts = async (url: string, ask = sessionRequest): Promise<Outcome<PostPage>> =>
  mapped(await ask({ url, read: as(PostsResponse) }), toPostPage);

/** Posts with pictures like one that the user has seen. */
export const loadSimilarImages = (url: string): Promise<Outcome<PostPage>> => loadPosts(url, request);

/** A page of posts with its own text, for the lists that are kept for a start without a connection. */
export interface FreshPosts extends PostsResponse {
  body: string;
}

/**
 * Posts that the user hasn't seen yet: the server leaves out those that it is told. Where the list would end with that,
 * they come along after all.
 */
export async function loadFreshPosts(url: string, ask = sessionRequest): Promise<Outcome<FreshPosts>> {
  const postIds = excludedPosts.get();
  const fresh = await loadWithout(postIds, url, ask);
  if (!fresh.ok || fresh.value.links.more || postIds.length === 0) return fresh;
  const all = await loadWithout([], url, ask);
  return all.ok ? all : fresh;
}

const loadWithout = (
  postIds: readonly string[],
  url: string,
  ask: typeof request,
): Promise<Outcome<FreshPosts>> =>
  ask({
    method: "POST",
    url,
    body: { postIds },
    read(reply) {
      const page = PostsResponse.fromJson(reply.json);
      if (page) excludedPosts.remove(postIds);
      return page && { ...page, body: reply.body };
    },
  });

export const trendingUrl = (interval: Interval): string => api`explore/get_hottest_contents/${interval}`;
export const topicUrl = (topic: string, interval: Interval): string =>
  api`topics/get_hottest_contents/${interval}/${topic}`;
export const forYouUrl = (): string => api`me/foryou`;

/** Trending posts: of all topics or of one, of a culture, or "for you". Only the last are for members alone. */
export const loadExplorePosts = (url: string): Promise<Outcome<FreshPosts>> =>
  loadFreshPosts(withPageSize(url), url.startsWith(forYouUrl()) ? sessionRequest : request);

/** `url` is a post's `similarPosts` link, then `more`. */
export const loadSimilarPosts = async (url: string): Promise<Outcome<PostPage>> =>
  mapped(await loadFreshPosts(url), toPostPage);

export const savedPostsUrl = (): string => api`me/get_saved_posts`;
export async function loadSavedPosts(url: string): Promise<Outcome<PostPage>> {
  const page = mapped(await sessionRequest({ url, read: as(SavedPostResponse) }), (reply) => ({
    items: takePosts(reply.contentMetadataResources),
    more: reply.links.more,
  }));
  if (page.ok) void hearOf(savedPosts, page.value.items.map(postKey));
  return page;
}

/** One post by its id. Refused with 404 when it is no longer there. */
export async function loadPost(postId: string): Promise<Outcome<Post>> {
  const loaded = await posts.load(postId, sessionRequest);
  if (loaded.ok) takePosts([loaded.value]);
  return loaded;
}
