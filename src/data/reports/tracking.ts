import { api } from "~/core/server-address";
import { storageKey } from "~/core/storage-keys";
import { request } from "../http/request";
import { type ListName, listNameForServer, listNames, type SeenIn } from "../posts/seen-in";
import { type Infer, integer, list, record, text } from "../record";
import { box } from "../session/session";
import { entry } from "../store/box";

/** One thing that the user saw or did, until it is sent to the server. */
export const UserTracking = record(
  {
    action: text,
    env: text,
    envObject: text,
    object: text,
    objectMeta: text,
    /** Milliseconds since 1970, in digits. */
    timestamp: text,
    type: text,
  },
  1,
);
type UserTracking = Infer<typeof UserTracking>;

const unsent = entry(storageKey("dBKeyTrackingList"), list(UserTracking), []);
const batchSize = entry(storageKey("dBKeyTrackingSendingIndex"), integer, 1);

/** How many records go together: few at first, so that something arrives of a short visit too. */
const nextBatchSize: Record<number, number> = { 1: 5, 5: 10, 10: 20 };

interface Tracked {
  action:
    | "PAGE_PREVIEW"
    | "PAGE_VIEW"
    | "POST_PREVIEW"
    | "POST_VIEW"
    | "TAG_PREVIEW"
    | "TAG_VIEW"
    | "MUSIC_PREVIEW"
    | "MUSIC_VIEW"
    | "SHARE"
    | "SUGGEST_PAGE";
  seenIn?: SeenIn;
  /** The post, page, hashtag or sound itself. */
  object: string;
  objectMeta?: string;
  /** The kind of view that reports it. */
  type?: ListName;
}

/** What was reported since the app started; nothing is reported twice. */
const reported = new Set<string>();
let isSending = false;

const forServer = ({ action, env, envObject, object, objectMeta, timestamp, type }: UserTracking) => ({
  action,
  env: env || null,
  envObject: envObject || null,
  object: object || null,
  objectMeta: objectMeta || null,
  timestamp: Number(timestamp),
  type: type || null,
});

/** Reports are worth no second try: what fails, or falls due while others are on their way, is lost. */
async function send(records: UserTracking[]): Promise<void> {
  if (isSending) return;
  isSending = true;
  await request({ method: "POST", url: api`track-me`, body: { data: records.map(forServer) } });
  isSending = false;
}

/** Reports what the user looked at, in growing batches. */
export function track({ action, seenIn, object, objectMeta = "", type = "NULL" }: Tracked): void {
  const event = {
    action,
    env: seenIn ? listNameForServer(seenIn.list) : "",
    envObject: seenIn?.about ?? "",
    object,
    objectMeta,
    type: listNames[type],
  };
  const key = JSON.stringify(event);
  if (reported.has(key)) return;
  reported.add(key);

  const records = [...box().get(unsent), { ...event, timestamp: String(Date.now()) }];
  const size = box().get(batchSize);
  const isDue = records.length % size === 0;
  box().put(unsent, isDue ? [] : records);
  if (!isDue) return;
  box().put(batchSize, nextBatchSize[size] ?? 50);
  void send(records);
}
