import { track } from "~/data/reports/tracking";

const lists = {
  POST_PREVIEW: "SEARCH_POST",
  PAGE_PREVIEW: "SEARCH_PAGE",
  TAG_PREVIEW: "SEARCH_TAG",
} as const;

/** Reports what came into view among the things that were found. */
export const trackFound = (action: keyof typeof lists, object: string | null, typed: string): void =>
  track({ action, object: object ?? "", objectMeta: typed, type: lists[action] });
