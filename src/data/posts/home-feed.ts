import type { Outcome } from "~/core/outcome";
import { api } from "~/core/server-address";
import { storageKey } from "~/core/storage-keys";
import { replyCopy } from "../http/reply-copies";
import { as, request, sessionRequest } from "../http/request";
import { UserSuggestionResponse } from "../people/profile";
import { list, text } from "../record";
import { box } from "../session/session";
import { entry } from "../store/box";
import { PostsResponse } from "./post-lists";

const copy = replyCopy(storageKey("dBKeysPostJsonListFeed"), PostsResponse);

export const homeFeedUrl = (): string => api`me/feed`;

let begun: Promise<Outcome<PostsResponse>> | null = null;

/** Asks for the first page before there is anything to show it. */
export function beginHomeFeed(): Promise<Outcome<PostsResponse>> {
  begun = sessionRequest({ url: homeFeedUrl(), read: copy.keep });
  return begun;
}

/** A page of the home feed. The first one is kept for a start without a connection. */
export async function loadHomeFeed(url: string): Promise<Outcome<PostsResponse>> {
  if (url !== homeFeedUrl()) return sessionRequest({ url, read: as(PostsResponse) });
  const first = begun ?? beginHomeFeed();
  begun = null;
  return first;
}

/** What the feed began with when it last had a connection. */
export const keptHomeFeed = copy.get;

/** Names of the users that the feed has suggested; the next suggestions are others. */
export const suggestedUsers = entry(storageKey("dBKeysUserSuggestionList"), list(text), []);

/** Users that weren't suggested before. `url` is the `user_suggests` link of the feed's first page. */
export const loadUserSuggestions = (url: string): Promise<Outcome<UserSuggestionResponse>> =>
  request({
    method: "POST",
    url,
    body: { usernames: box().get(suggestedUsers) },
    read: as(UserSuggestionResponse),
  });
