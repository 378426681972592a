import { ApiUrl } from "~/core/api-url";
import { as, request } from "../http/request";
import { UserInteractionItem } from "../models/interaction";
import { MusicResponse, MusicTrendingResponse, NewestMusicResponse } from "../models/music";
import { savedMusicCopy } from "../store/music-store";

const soundPage = (url: string) =>
  request({ url, reportStatus: "never", storeCookie: "never", read: as(MusicResponse) });

export const musicRepository = {
  getDataTrending: (url: string) => request({ url, reportStatus: "never", read: as(MusicTrendingResponse) }),
  getDataNew: (url: string) => request({ url, reportStatus: "never", read: as(NewestMusicResponse) }),

  saveMusic: (musicId: string) =>
    request({
      method: "post",
      url: ApiUrl.addSaveMusic(),
      body: { musicId },
      read: as(UserInteractionItem),
    }),
  /** Takes the record that saving the sound has given. */
  removeMusic: ({ id, creationTimestampUuid }: UserInteractionItem) =>
    request({
      method: "post",
      url: ApiUrl.removeSaveMusic(),
      body: { creationTimestampUuid, musicId: id },
      read: () => true,
      otherwise: () => false,
    }),

  getSavedMusicApi: (url: string) => request({ url, reportStatus: "never", read: savedMusicCopy.keep }),
  getSavedMusicDB: savedMusicCopy.get,

  /** The posts that use a sound: the recent ones, or the week's hottest. */
  getDataRecent: soundPage,
  getDataHottestWeek: soundPage,
};
