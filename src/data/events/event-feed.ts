import { wait } from "~/core/wait";
import { deviceId, isThisDevice, onReconnected } from "~/platform/device";
import { settleActs } from "../account/acts";
import { endSession } from "../http/request";
import { type Reply, send } from "../http/send";
import { anything, type Infer, integer, record, text } from "../record";
import { session } from "../session/session";
import type { Box, Entry } from "../store/box";
import { readServerEvent, type ServerEvent } from "./server-event";

const EventAnswer = record({
  serverTimestamp: integer,
  nextOffset: integer,
  nextReqDelayNormal: anything,
  nextReqDelayRealTime: anything,
  events: anything,
});
type EventAnswer = Infer<typeof EventAnswer>;

const EventEntry = record({ deviceId: anything, event: text, data: anything });

/** How far the account has read a feed; both are absent before the first answer. */
export interface Cursor {
  offset: Entry<number | null>;
  timestamp: Entry<number | null>;
}

/** Events that the server hands out while a request of the app waits there. */
export interface EventFeed {
  url(): string;
  /** Keeps the cursor, and what the events change. */
  box(): Promise<Box>;
  cursor: Cursor;
  /** Seconds that the app has for itself as it starts or comes back. */
  startAfter(): number;
  /** Told when somebody waits for news: a pause ends then. */
  wanted?: (listener: () => void) => () => void;
  /** Whether the feed also tells what was done on this very device. */
  tellsOwnActs: boolean;
  apply(event: ServerEvent): void;
  /** Seconds until the next question. */
  pauseAfter(answer: EventAnswer): number;
  /** The same after a question that the server takes for a wrong one (400). */
  pauseAfterRefusal: number;
  /** What the server is to be told before it is asked. */
  tellBefore?(): Promise<void>;
  /** The server has dropped the cursor: brings the account up to date without it. False: that has failed. */
  startOver(): Promise<boolean>;
}

export const secondsOr = (value: unknown, absent: number): number =>
  Number.isInteger(value) ? (value as number) : absent;

function address(feed: EventFeed, box: Box): string {
  const url = new URL(feed.url());
  const offset = box.get(feed.cursor.offset);
  const timestamp = box.get(feed.cursor.timestamp);
  url.searchParams.set("deviceId", deviceId);
  if (offset !== null) url.searchParams.set("lastOffset", String(offset));
  if (timestamp !== null) url.searchParams.set("lastServerTimestamp", String(timestamp));
  return url.href;
}

/** An event that can't be read or applied is left out; the others count. */
function applyAll(feed: EventFeed, entries: readonly unknown[]): void {
  for (const json of entries) {
    try {
      const entry = EventEntry.fromJson(json);
      if (entry?.deviceId == null || (isThisDevice(entry.deviceId) && !feed.tellsOwnActs)) continue;
      const event = readServerEvent(entry.event ?? "", entry.data);
      if (event) feed.apply(event);
    } catch (error) {
      reportError(error);
    }
  }
}

/** What the events did and how far they were read is stored in one step, so that none is lost or counts twice. */
function take(feed: EventFeed, box: Box, reply: Reply): number | null {
  const answer = EventAnswer.fromJson(reply.json);
  if (!answer) return null;
  if (Array.isArray(answer.events)) applyAll(feed, answer.events);
  if (answer.serverTimestamp !== null) box.put(feed.cursor.timestamp, answer.serverTimestamp);
  if (answer.nextOffset !== null) box.put(feed.cursor.offset, answer.nextOffset);
  return feed.pauseAfter(answer);
}

/** Acts on an answer. Gives the seconds until the next question, or null when the answer was of no use. */
async function heed(feed: EventFeed, box: Box, reply: Reply): Promise<number | null> {
  switch (reply.status) {
    case 200:
      return take(feed, box, reply);
    case 401:
    case 403:
      endSession(reply);
      return 0;
    case 425:
      if (!(await feed.startOver())) return null;
      box.put(feed.cursor.timestamp, null);
      box.put(feed.cursor.offset, null);
      return 10;
    case 400:
      return feed.pauseAfterRefusal;
    default:
      return 120;
  }
}

/** Asks once. The server holds the question until it has something to tell, so what is in doubt is settled before. */
async function ask(feed: EventFeed, signal: AbortSignal): Promise<number | null> {
  await settleActs();
  await feed.tellBefore?.();
  const box = await feed.box();
  const reply = await send("GET", address(feed, box), { signal, timeout: 70_000, attempts: 1 });
  return reply && heed(feed, box, reply);
}

/** Lets the server rest, unless the phone is connected again or somebody waits for news. */
async function rest(seconds: number, signal: AbortSignal, { wanted }: EventFeed): Promise<void> {
  const end = new AbortController();
  const stops = [onReconnected(() => end.abort()), wanted?.(() => end.abort())];
  await wait(seconds, AbortSignal.any([signal, end.signal]));
  for (const stop of stops) stop?.();
}

/** Follows a feed for the active account until the signal ends it or the account is signed out. */
export async function follow(feed: EventFeed, signal: AbortSignal): Promise<void> {
  const owner = session();
  await rest(feed.startAfter(), signal, feed);
  for (let failures = 0; !signal.aborted && owner.hasToken; ) {
    const seconds = await ask(feed, signal).catch((error) => {
      reportError(error);
      return null;
    });
    failures = seconds === null ? failures + 1 : 0;
    await rest(seconds ?? (failures === 1 ? 0 : 30), signal, feed);
  }
}
