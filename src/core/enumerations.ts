/** Where a post or a list of posts is shown, with the text that the server knows it by. */
export const envTypes = {
  FEED: "VIEW",
  PROFILE: "PROFILE",
  PAGE_RECENT: "PAGE_RECENT",
  PAGE_HOTTEST: "PAGE_HOTTEST",
  SAVED_POSTS: "SAVED_POSTS",
  ACTIVITY: "ACTIVITY",
  COMMENT_PAGE: "COMMENT_PAGE",
  URL: "URL",
  FAB: "FAB",
  SUGGEST_PAGE: "SUGGEST_PAGE",
  EXPLORE_DAY: "EXPLORE_DAY",
  EXPLORE_WEEK: "EXPLORE_WEEK",
  FORYOU: "FORYOU",
  TOPIC_DAY: "TOPIC_DAY",
  TOPIC_WEEK: "TOPIC_WEEK",
  TOPIC_RECENT: "TOPIC_RECENT",
  SIMILAR: "SIMILAR",
  SIMILAR_IMAGE: "SIMILAR_IMAG",
  TAG_DAY: "TAG_DAY",
  TAG_WEEK: "TAG_WEEK",
  TAG_RECENT: "TAG_RECENT",
  TRENDING_TAG: "TRENDING_TAG",
  MUSIC_RECENT: "MUSIC_RECENT",
  MUSIC_WEEK: "MUSIC_WEEK",
  MUSIC_SAVE: "MUSIC_SAVE",
  NEW_MUSIC: "NEW_MUSIC",
  TRENDING_MUSIC: "TRENDING_MUSIC",
  SEARCH: "SEARCH",
  SEARCH_POST: "SEARCH_POST",
  SEARCH_PAGE: "SEARCH_PAGE",
  SEARCH_TAG: "SEARCH_TAG",
  SEARCH_MUSIC: "MUSIC_DAY",
  SEARCH_Image: "SEARCH_Image",
  NULL: "",
} as const;

export type EnvType = keyof typeof envTypes;

/** How requests and tracking records name the list in which the user acted. */
export const environmentName = (env: EnvType): string => (env === "FEED" ? "WALL" : envTypes[env]);

/** What a tracking record reports; the server knows each by the same text. */
export type TrackingAction =
  | "PAGE_PREVIEW"
  | "PAGE_VIEW"
  | "POST_PREVIEW"
  | "POST_VIEW"
  | "TAG_PREVIEW"
  | "TAG_VIEW"
  | "MUSIC_PREVIEW"
  | "MUSIC_VIEW"
  | "SHARE"
  | "SUGGEST_PAGE";

export type DuetType = "leftRight" | "upDown" | "pipUp" | "pipDown";

export type ScoreSortType = "WeeklyAscending" | "WeeklyDescending" | "TotalAscending" | "TotalDescending";

export type ScrollListType = "Explore" | "ForYou" | "Hashtag" | "Profile";
