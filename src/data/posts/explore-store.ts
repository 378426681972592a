import { storageKey } from "~/core/storage-keys";
import { LabelContent } from "../client/client-metadata";
import { changeCopies, pageCopies } from "../http/reply-copies";
import { list, text } from "../record";
import { box } from "../session/session";
import { entry } from "../store/box";
import { PostsResponse } from "./post-lists";

const base64 = (value: string) => btoa(String.fromCharCode(...new TextEncoder().encode(value)));

/** How far back "trending" looks. */
export type Interval = "last_day" | "last_week";

const pagesKey = storageKey("dBKeysPostJsonListExplore");

/** The stored pages of one list of the explore tab: each topic, interval and culture has its own. */
export const explorePages = (topic: string, interval: Interval, culture: string) =>
  pageCopies(pagesKey + base64(topic) + interval + base64(culture), PostsResponse);

export const deleteAllExplorePages = (): void =>
  changeCopies((copies) => {
    for (const key of copies.keys()) if (key.startsWith(pagesKey)) copies.delete({ key });
  });

/** Holds the first for-you page alone: what was seen, not what was loaded ahead. */
export const forYouPages = pageCopies(storageKey("dBKeysPostJsonListForYou"), PostsResponse);

export const culturalLabels = entry(storageKey("dBKeysCulturalLabels"), list(LabelContent), []);

const excluded = entry(storageKey("dBKeysPostIdExcludeList"), list(text), []);

/** Ids of posts that the user has seen or doesn't want to see: the next request for fresh posts leaves them out. */
export const excludedPosts = {
  get: (): readonly string[] => box().get(excluded),

  add(...ids: string[]): void {
    const known = new Set(excludedPosts.get());
    const added = ids.filter((id) => !known.has(id));
    if (added.length > 0) box().put(excluded, [...new Set([...known, ...added])]);
  },

  /** Forgets what a request has told the server; ids that came meanwhile wait for the next one. */
  remove(sent: readonly string[]): void {
    const gone = new Set(sent);
    box().update(excluded, (ids) => ids.filter((id) => !gone.has(id)));
  },
};
