import { Notifier } from "~/core/notifier";
import type { Post } from "../posts/post";
import type { ServerEvent } from "./server-event";

type Of<Name extends ServerEvent["type"]> = Extract<ServerEvent, { type: Name }>;
export type AboutPost = Of<"po.newPost" | "po.newSaved">;

/** An event of the account's own feed; those about a new or newly saved post bring the post along. */
export type AccountEvent =
  | Exclude<ServerEvent, AboutPost | { type: `dc.${string}` }>
  | (AboutPost & { readonly contentMetadata: Post });

/**
 * Told what the account did on its other devices and what others asked of it. Counts and marks of posts, and
 * relations to pages, have changed in their own tables by then.
 */
export const accountEvents = new Notifier<AccountEvent | null>(null);
