/*
 * Builds the list behind a tapped post. Depending on where it was tapped, the list either takes
 * over all loaded posts and their `more` address, or keeps only the tapped post and goes on with
 * similar ones.
 */
import { type ListSource, PagedList } from "~/core/paged-list";
import { excludedPosts } from "~/data/posts/explore-store";
import { loadPosts, loadSavedPosts, loadSimilarPosts, postKey } from "~/data/posts/load-posts";
import type { Post } from "~/data/posts/post";
import type { ListName, SeenIn } from "~/data/posts/seen-in";
import { search } from "~/data/search/search";
import type { Screens } from "~/ui/navigation/screens";

/** Of these only the tapped post is shown: what follows is similar to it. */
const similarAfterFirst: readonly ListName[] = [
  "URL",
  "ACTIVITY",
  "FORYOU",
  "EXPLORE_DAY",
  "EXPLORE_WEEK",
  "TOPIC_DAY",
  "TOPIC_WEEK",
];

export const isSimilarAfterFirst = (list: ListName): boolean => similarAfterFirst.includes(list);

/** Begins with what another list has loaded, and goes on as that one does. */
export function postList({ seenIn, posts, index, more }: Screens["posts"]): PagedList<Post> {
  // `index` has to lie within `posts`, as nothing checks it.
  if (isSimilarAfterFirst(seenIn.list)) return similarTo(posts[index]!);
  return new PagedList({ start: { items: posts, more }, load: loaderOf(seenIn), keyOf: postKey });
}

function loaderOf({ list, about }: SeenIn): ListSource<Post>["load"] {
  if (list === "SAVED_POSTS") return loadSavedPosts;
  if (list === "SEARCH_POST") return search.posts(about ?? "").load;
  return loadPosts;
}

function similarTo(post: Post): PagedList<Post> {
  // `load` refers to the list that is being built, so it must not run before the constructor has
  // returned.
  const list: PagedList<Post> = new PagedList({
    start: { items: [post], more: post.links.similarPosts },
    load(url) {
      // Has to come before the request, so that the posts on show are already among those to leave
      // out.
      excludedPosts.add(...list.state.value.items.map(postKey));
      return loadSimilarPosts(url);
    },
    keyOf: postKey,
  });
  return list;
}
