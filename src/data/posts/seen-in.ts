/** Where a post or a list of posts is shown, with the text that the server knows it by. */
export const listNames = {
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

export type ListName = keyof typeof listNames;

/** How requests and tracking records name the list in which the user acted. */
export const listNameForServer = (list: ListName): string => (list === "FEED" ? "WALL" : listNames[list]);

/** The list in which the user saw something, and what that list is about: a page, a hashtag, a search. */
export interface SeenIn {
  list: ListName;
  about?: string | null;
}

/** The stored name of the choice of all topics, in either language. */
export const allTopicsName = "همه";

/** What a request says of the list in which the user acted. */
export const seenInForServer = ({ list, about }: SeenIn) => ({
  e: listNameForServer(list),
  ...(about && about !== allTopicsName ? { eo: about } : {}),
});
