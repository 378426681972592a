import { as, request } from "../http/request";
import { ContentsListResponse } from "../models/post-lists";

export const similarImageRepository = {
  /** `url` is the `similarImages` link of a picture. */
  getSimilarImage: (url: string) =>
    request({ url, reportStatus: "never", storeCookie: "never", read: as(ContentsListResponse) }),
};
