import { ApiUrl } from "~/core/api-url";
import { as, type Operation, request } from "../http/request";
import { ColorFiltersResponse } from "../models/color-filter";
import { SoundsResponse, sounds } from "../models/sound";
import { list, text } from "../record";
import {
  arFilterPageCopy,
  arFiltersCopy,
  postStickersCopy,
  storyStickersCopy,
  templatesCopy,
} from "../store/publish-store";

/** Lists for typing and choosing: without an answer they are empty. */
const suggestions = async (url: string, reportStatus: Operation<unknown>["reportStatus"]) =>
  (await request({ url, reportStatus, read: as(list(text)) })) ?? [];

const soundList = async (url: string) =>
  (await request({ url, read: (reply) => sounds(SoundsResponse.rules.read(reply.json)!) })) ?? [];

const file = (url: string) => request({ url, read: (reply) => reply.bytes });

/** What the creation of a post or story needs from the server. */
export const publishRepository = {
  getSuggestSoundsList: (typed: string) => suggestions(ApiUrl.searchMusicSuggestUrl(typed), "never"),
  getSuggestHashtag: (typed: string) => suggestions(ApiUrl.searchHashtagSuggestUrl(typed), "always"),
  getSuggestMention: (typed: string) => suggestions(ApiUrl.searchUserSuggestChat(typed), "never"),

  getSearchSoundsList: (typed: string) => soundList(ApiUrl.searchSoundUrl(typed)),
  getHottestSounds: () => soundList(ApiUrl.dubSmashHottestSoundUrl()),

  /** The first page from `ApiUrl`, then the `moreLink` of the page before. */
  getColorFilters: (url: string) => request({ url, read: as(ColorFiltersResponse) }),

  getArFiltersData: () => request({ url: ApiUrl.atFiltersUrl(), read: arFiltersCopy.keep }),
  /** A page of one category, kept under the category's name or the page's own link. */
  getArFilters: (url: string, nameOrLink: string) =>
    request({ url, read: arFilterPageCopy(nameOrLink).keep }),

  /** These are asked for anew only when the kept copy is old. */
  getTemplateData: async () =>
    (await templatesCopy.get()) ?? request({ url: ApiUrl.templateUrl(), read: templatesCopy.keep }),
  getPostStickers: async () =>
    (await postStickersCopy.get()) ?? request({ url: ApiUrl.postStickersUrl(), read: postStickersCopy.keep }),
  getStoryStickers: async () =>
    (await storyStickersCopy.get()) ??
    request({ url: ApiUrl.storyStickersUrl(), read: storyStickersCopy.keep }),

  /** The bytes of a file that a template or a camera effect names. */
  getTemplateAsset: file,
  getArAssetFilter: file,
};
