import { ApiUrl } from "~/core/api-url";
import { type EnvType, envTypes, type TrackingAction } from "~/core/enumerations";
import { storageKey } from "~/core/storage-keys";
import { request } from "./http/request";
import { UserTracking } from "./models/user-tracking";
import { integer, list } from "./record";
import { box } from "./session";
import { entry } from "./store/box";

const trackingList = entry(storageKey("dBKeyTrackingList"), list(UserTracking), []);
const sendingIndex = entry(storageKey("dBKeyTrackingSendingIndex"), integer, 1);

/** How many records go together: few at first, so that something arrives of a short visit too. */
const nextIndex: Record<number, number> = { 1: 5, 5: 10, 10: 20 };

export interface Tracked {
  action: TrackingAction;
  /** The list in which it happened, as `environmentName` gives it. */
  env?: string;
  /** The topic, hashtag, page or search that the list is about. */
  envObject?: string | null;
  /** The post, page, hashtag or sound itself. */
  object: string;
  objectMeta?: string;
  /** The kind of view that reports it. */
  type?: EnvType;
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
  await request({
    method: "post",
    url: ApiUrl.userTrackingUrl(),
    body: { data: records.map(forServer) },
    reportStatus: "never",
    read: () => true,
  });
  isSending = false;
}

/** Reports what the user looked at, in growing batches. */
export function addToTrackingDB({ env, envObject, objectMeta, type, ...tracked }: Tracked): void {
  const event = {
    ...tracked,
    env: env ?? "",
    envObject: envObject ?? "",
    objectMeta: objectMeta ?? "",
    type: envTypes[type ?? "NULL"],
  };
  const key = JSON.stringify(event);
  if (reported.has(key)) return;
  reported.add(key);

  const records = [...box().get(trackingList), { ...event, timestamp: String(Date.now()) }];
  const index = box().get(sendingIndex);
  const isDue = records.length % index === 0;
  box().put(trackingList, isDue ? [] : records);
  if (!isDue) return;
  box().put(sendingIndex, nextIndex[index] ?? 50);
  void send(records);
}
