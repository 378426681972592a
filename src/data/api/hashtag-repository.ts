import { as, request } from "../http/request";
import { HashtagResponse, HashtagTrendingResponse } from "../models/hashtag";

export const hashtagRepository = {
  getTrendingHashtag: (url: string) => request({ url, read: as(HashtagTrendingResponse) }),
  getHashtag: (url: string) => request({ url, read: as(HashtagResponse) }),
};
