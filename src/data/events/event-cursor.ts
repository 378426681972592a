import { storageKey } from "~/core/storage-keys";
import { integer } from "../record";
import { entry } from "../store/box";
import type { Cursor } from "./event-feed";

/** How far the account's own events were read. */
export const eventCursor: Cursor = {
  offset: entry(storageKey("dbKeyOffsetEvent"), integer),
  timestamp: entry(storageKey("dbKeyTimestampEvent"), integer),
};
