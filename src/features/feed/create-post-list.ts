import type { EnvType } from "~/core/enumerations";
import { PagedListBloc } from "~/core/paged-list";
import { feedsRepository } from "~/data/api/feeds-repository";
import { savedPostRepository } from "~/data/api/saved-post-repository";
import { searchRepository } from "~/data/api/search-repository";
import type { ContentMetadata } from "~/data/models/post";
import { excludedPosts } from "~/data/store/explore-store";
import { type PostPage, postKey, takePage, takePosts } from "./take-posts";

/** A list of posts as it is opened on one of them, or on the address of a post. */
export interface PostListSource {
  /** The list in which the post was tapped, or how else it was opened. */
  parentEnvType: EnvType;
  /** What that list is about: a page, a hashtag, a topic, the text of a search. */
  envObject?: string | null;
  /** What that list has loaded; of an explore list only the tapped post, as similar ones follow it. */
  contentMetaData?: readonly ContentMetadata[];
  /** Where the next posts are; or the address of the post itself. */
  page?: string | null;
}

const similarAfterFirst: readonly EnvType[] = [
  "URL",
  "FORYOU",
  "EXPLORE_DAY",
  "EXPLORE_WEEK",
  "TOPIC_DAY",
  "TOPIC_WEEK",
];

/** Whether a list lends only its first post, and the others are similar to that. */
export const isSimilarAfterFirst = (env: EnvType): boolean => similarAfterFirst.includes(env);

/** A post that is no longer there makes an empty list. */
async function loadLinkedPost(url: string): Promise<PostPage | null> {
  const reply = await feedsRepository.getDataPost(url);
  if (!reply) return null;
  const post = reply === "notFound" ? null : reply.contentMetadata;
  if (!post) return { items: [], more: null };
  takePosts([post]);
  return { items: [post], more: post.links.similarPosts };
}

async function loadSaved(url: string): Promise<PostPage | null> {
  const reply = await savedPostRepository.getSavedPost(url);
  return reply && { items: takePosts(reply.contentMetadataResources), more: reply.links.more };
}

export function createPostList(source: PostListSource): PagedListBloc<ContentMetadata> {
  const { parentEnvType: env, envObject, contentMetaData, page } = source;
  const isLinked = env === "URL" || env === "ACTIVITY";

  const load = async (url: string): Promise<PostPage | null> => {
    if (isLinked && url === page) return loadLinkedPost(url);
    if (isLinked || isSimilarAfterFirst(env)) {
      excludedPosts.add(...list.state.items.map(postKey));
      return takePage(await feedsRepository.getSimilarPostsApi(url));
    }
    if (env === "SAVED_POSTS") return loadSaved(url);
    if (env === "SEARCH_POST") return takePage(await searchRepository.getSearchPosts(url, envObject ?? ""));
    return takePage(await feedsRepository.getPostsApi(url));
  };

  const [first] = contentMetaData ?? [];
  const more = isSimilarAfterFirst(env) ? first?.links.similarPosts : page;
  const list: PagedListBloc<ContentMetadata> = new PagedListBloc({
    keyOf: postKey,
    load,
    ...(isLinked ? { url: page ?? "" } : { start: { items: contentMetaData ?? [], more } }),
  });
  return list;
}
