import { ApiUrl, paginationCount } from "~/core/api-url";
import { as, request } from "../http/request";
import { LabelResponse } from "../models/app-metadata";
import { freshPosts } from "./fresh-posts";

const withoutReport = (url: string) => freshPosts(paginationCount(url), "never");

export const exploreRepository = {
  /** Trending posts of all topics or of one. */
  getPostsApi: withoutReport,
  /** Posts of one cultural label. */
  getEthnicityApi: withoutReport,
  getDataForYouApi: (url: string) => freshPosts(paginationCount(url), "always"),
  getLabel: () => request({ url: ApiUrl.get_cultural_names(), read: as(LabelResponse) }),
};
