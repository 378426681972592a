import type { Outcome } from "~/core/outcome";
import { api } from "~/core/server-address";
import { storageKey } from "~/core/storage-keys";
import { box } from "../account/session";
import { as, request } from "../http/request";
import { UserSuggestionResponse } from "../people/profile";
import { list, text } from "../record";
import { entry } from "../store/box";
import { replyCopy } from "../store/reply-copies";
import { PostsResponse } from "./post-lists";

const copy = replyCopy(storageKey("dBKeysPostJsonListFeed"), PostsResponse);

export const homeFeedUrl = (): string => api`me/feed`;

/** A page of the home feed. The first one is kept for a start without a connection. */
export const loadHomeFeed = (url: string): Promise<Outcome<PostsResponse>> =>
  request({ url, read: url === homeFeedUrl() ? copy.keep : as(PostsResponse) });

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
