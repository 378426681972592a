import { Notifier } from "~/core/notifier";

/** The user names of pages whose stories the user has seen, as far as they were loaded here: their rings are grey. */
export const seenPages = new Notifier<ReadonlySet<string>>(new Set());
