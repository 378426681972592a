import { ApiUrl, paginationCount } from "~/core/api-url";
import { as, request } from "../http/request";
import { TagStatisticsResources } from "../models/hashtag";
import { MusicResponse } from "../models/music";
import { SearchProfileResponse } from "../models/page-lists";
import { ContentsListResponse } from "../models/post-lists";
import { type Field, list, text } from "../record";

/** What the user may be about to type, as plain texts. */
const suggestions = (url: string) => request({ url, read: as(list(text, { onBadElement: "fail" })) });

/** A search that finds nothing is answered with 404. */
const orEmpty =
  <T>(empty: T) =>
  ({ status }: { status: number }) =>
    status === 404 ? empty : null;

const upload = <T>(url: string, file: File, type: Field<T>) => {
  const body = new FormData();
  body.append("content", file, file.name);
  return request({ method: "post", url, body, storeCookie: "never", read: as(type) });
};

export const searchRepository = {
  getSuggestPost: (typed: string) => suggestions(ApiUrl.searchPostsSuggestUrl(typed)),
  getSuggestPage: (typed: string) => suggestions(ApiUrl.searchPageSuggestUrl(typed)),
  getSuggestHashtag: (typed: string) => suggestions(ApiUrl.searchHashtagSuggestUrl(typed)),
  getSuggestMusic: (typed: string) => suggestions(ApiUrl.searchMusicSuggestUrl(typed)),

  /** Every page is asked for with the same text: the first from `ApiUrl`, then `more`. */
  getSearchPosts: (url: string, typed: string) =>
    request({
      method: "post",
      url: paginationCount(url),
      body: { fieldValue: typed, sortFieldName: "creationTimestamp" },
      read: as(ContentsListResponse),
      otherwise: orEmpty(ContentsListResponse.create({})),
    }),

  getSearchUser: (typed: string) =>
    request({
      url: ApiUrl.searchUserUrl(typed),
      read: as(SearchProfileResponse),
      otherwise: orEmpty(SearchProfileResponse.create({})),
    }),
  getMoreSearchUser: (url: string) => request({ url, read: as(SearchProfileResponse) }),

  getSearchHashtag: (typed: string) =>
    request({
      url: ApiUrl.searchHashtagUrl(typed),
      read: as(TagStatisticsResources),
      otherwise: orEmpty(TagStatisticsResources.create({})),
    }),
  getMoreSearchHashtag: (url: string) => request({ url, read: as(TagStatisticsResources) }),

  /** Posts by the name of their sound: the first page from `ApiUrl`, then `more`. */
  getSearchMusic: (url: string) => request({ url: paginationCount(url), read: as(ContentsListResponse) }),

  /** The sound that plays in a recording. */
  getSearchMusicByFile: (file: File) => upload(ApiUrl.searchMusicByFile(), file, MusicResponse),

  /** Posts with pictures like the given one. */
  getSearchImage: (file: File) => upload(ApiUrl.searchImageByFile(), file, ContentsListResponse),
  getMoreSearchImage: (url: string) => request({ url, read: as(ContentsListResponse) }),
};
