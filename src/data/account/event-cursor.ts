import { storageKey } from "~/core/storage-keys";
import { integer } from "../record";
import { entry } from "../store/box";

/** How far the account's own events were read. */
export const eventCursor = {
  offset: entry(storageKey("dbKeyOffsetEvent"), integer),
  timestamp: entry(storageKey("dbKeyTimestampEvent"), integer),
};
