import { mapped, type Outcome } from "~/core/outcome";
import type { ListSource } from "~/core/paged-list";
import { api, withPageSize } from "~/core/server-address";
import { TagStatisticsResources } from "../hashtags/hashtag";
import { found, listPages } from "../http/list-pages";
import { as, request, sessionRequest } from "../http/request";
import { type SoundPage, SoundPageResponse, toSoundPage } from "../music/music";
import type { Page } from "../people/page";
import { SearchProfileResponse } from "../people/page-lists";
import { relations } from "../people/relations";
import { loadPosts, postKey, toPostPage } from "../posts/load-posts";
import type { Post, Tag } from "../posts/post";
import { PostsResponse } from "../posts/post-lists";
import { list, text } from "../record";
import type { SearchKind } from "./search-history";

const suggestionPaths: Record<SearchKind, string> = {
  posts: "posts",
  users: "pages",
  hashtags: "tags",
  music: "musics",
};

function formWith(file: File): FormData {
  const form = new FormData();
  // It goes without a type of its own, as a profile picture does.
  form.append("content", new Blob([file]), file.name);
  return form;
}

export const search = {
  /** What the user may be about to type. */
  suggest: (kind: SearchKind, typed: string): Promise<Outcome<readonly string[]>> =>
    sessionRequest({
      url: api`search/${suggestionPaths[kind]}/suggest/${typed}`,
      read: as(list(text, { required: true })),
    }),

  /** Names of pages that can be mentioned or written to. */
  suggestNames: (typed: string): Promise<Outcome<readonly string[]>> =>
    request({
      url: api`search/pages/suggest-real/${typed}`,
      read: as(list(text, { required: true })),
    }),

  posts: (typed: string): ListSource<Post> =>
    found({
      url: api`search/posts/get_posts_by_title/exact`,
      /** Every page is asked for with the same text. */
      load: async (url) =>
        mapped(
          await sessionRequest({
            method: "POST",
            url: withPageSize(url),
            body: { fieldValue: typed, sortFieldName: "creationTimestamp" },
            read: as(PostsResponse),
          }),
          toPostPage,
        ),
      keyOf: postKey,
    }),

  users: (typed: string): ListSource<Page> =>
    found({
      url: api`search/pages/get_pages_by_username/match/${typed}`,
      load: listPages(SearchProfileResponse, (reply) => relations.add(reply.pageStatisticsResource)),
      keyOf: ({ pageId }) => pageId ?? "",
    }),

  hashtags: (typed: string): ListSource<Tag> =>
    found({
      url: api`search/tags/match/${typed}`,
      load: listPages(TagStatisticsResources, (reply) => reply.tagStatisticsResource),
      keyOf: ({ tagName }) => tagName ?? "",
    }),

  /** Posts by the name of their sound. */
  music: (typed: string): ListSource<Post> =>
    found({
      url: api`search/posts/get_posts_by_music/${typed}`,
      load: (url) => loadPosts(withPageSize(url)),
      keyOf: postKey,
    }),

  /** The sound that plays in a recording, with the posts that use it. */
  recording: async (file: File, signal?: AbortSignal): Promise<Outcome<SoundPage>> =>
    mapped(
      await sessionRequest({
        method: "POST",
        url: api`musics/detect`,
        body: formWith(file),
        signal,
        read: as(SoundPageResponse),
      }),
      toSoundPage,
    ),

  /** Posts with pictures like the given one. It is sent for the first page alone. */
  photo(photo: File): ListSource<Post> {
    const first = api`images/by-image`;
    return {
      url: first,
      load: async (url) =>
        url === first
          ? mapped(
              await sessionRequest({
                method: "POST",
                url,
                body: formWith(photo),
                read: as(PostsResponse),
              }),
              toPostPage,
            )
          : loadPosts(url),
      keyOf: postKey,
    };
  },
};
