import { storageKey } from "~/core/storage-keys";
import { ContentsListResponse } from "../models/post-lists";
import { ProfileResponse } from "../models/profile";
import { list, text } from "../record";
import { entry } from "./box";
import { pageCopies, replyCopy } from "./reply-copies";

/** The first page of the home feed, for a start without a connection. */
export const feedCopy = replyCopy(storageKey("dBKeysPostJsonListFeed"), ContentsListResponse);

/** The signed-in user's own profile with the recent posts. */
export const profilePages = pageCopies(storageKey("dBKeysPostJsonListProfileRecent"), ProfileResponse);

/** Names of the users that the feed has suggested; the next suggestions are others. */
export const suggestedUsers = entry(storageKey("dBKeysUserSuggestionList"), list(text), []);
