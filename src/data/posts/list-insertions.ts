import { Notifier } from "~/core/notifier";
import type { Sound } from "../music/music";
import type { Post } from "./post";

/**
 * Something for the top of a list that may be on show elsewhere. What changes about a post or a page lives in `posts`
 * and `relations`, and what was taken off a list in the account's interaction sets.
 */
export type ListInsertion =
  | { readonly type: "savedPost" | "repost"; readonly post: Post }
  | { readonly type: "savedMusic"; readonly music: Sound }
  /** With its "#". */
  | { readonly type: "followedTag"; readonly tagName: string };

/** Told whenever the account has saved, reposted or followed something, here or on another device. */
export const listInserted = new Notifier<ListInsertion | null>(null);
