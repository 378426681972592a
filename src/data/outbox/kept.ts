import { allFrom, read, write } from "~/platform/database";
import { box } from "../session/session";

/** What stood on the server before something was last sent. */
interface Before {
  readonly ids: readonly (string | null)[];
  /** When the newest of it was made, by the server's clock. */
  readonly newest: number;
  /** When that was known, by the server's clock. */
  readonly at?: number;
}

/** What the device knows of something that is on its way. */
export interface Kept {
  readonly id: string;
  /** The name of its account's box. */
  readonly account: string;
  /** The name of its kind. */
  readonly kind: string;
  /** Tells the order of sending. */
  readonly number: number;
  readonly isPrepared: boolean;
  /** The key of the draft that it came of, which stays until a payload is kept. */
  readonly draft?: readonly string[] | undefined;
  /** Null until it was first tried. */
  readonly before: Before | null;
  /** When all of it may have left, by the server's clock. The server can't have made anything of less. */
  readonly leftAt?: number | null;
  /** Its author doesn't want it any more: what the server has made of it is deleted. */
  readonly isGivenUp?: boolean;
  /** Why it waits for its author. */
  readonly failure: Failure | null;
  /** How often the app has ended while it was made ready, with nobody having left it. */
  readonly crashes: number;
}

export interface Failure {
  /**
   * "unusable": it can't be sent at all. "refused": the server didn't take it. "doubtful": it may be there already.
   * "unwanted": so may what its author has given up. "crashed": making it ready ends the app. "outdated": it takes code
   * that only the newest build has.
   */
  readonly reason: "unusable" | "refused" | "doubtful" | "unwanted" | "crashed" | "outdated";
  /** That of the server's refusal. */
  readonly status: number | null;
}

const store = "uploads";
type Place = Pick<Kept, "account" | "id" | "draft">;
const keyOf = ({ account, id }: Place) => [account, id];
const payloadKey = (place: Place) => [...keyOf(place), "payload"];
/** What was cleared while something still worked on it may leave an entry, but no payload. */
const isOfPayload = (key: IDBValidKey): boolean => (key as readonly string[]).length === 3;

type Key = readonly string[];
const leftovers = (): readonly Key[] => JSON.parse(localStorage.getItem("leftovers") ?? "[]");

const deleteAll = (keys: readonly Key[]) =>
  write(store, (stored) => keys.map((key) => stored.delete(allFrom(key))));

/** A completely full phone deletes nothing, but has room for a note of what is to go. */
async function erase(keys: readonly Key[]): Promise<void> {
  try {
    await deleteAll(keys);
  } catch (error) {
    localStorage.setItem("leftovers", JSON.stringify([...leftovers(), ...keys]));
    throw error;
  }
}

const isAmong = (key: IDBValidKey | Key, wholes: readonly Key[]): boolean =>
  wholes.some((whole) => whole.every((part, place) => part === (key as Key)[place]));

/**
 * Comes before anything is read: what has gone is neither sent nor offered once more. Gives what tells it from the
 * rest, as a phone that is still full has to keep it.
 */
export async function eraseLeftovers(): Promise<(key: IDBValidKey) => boolean> {
  const gone = leftovers();
  if (gone.length === 0) return () => false;
  try {
    await deleteAll(gone);
    localStorage.setItem("leftovers", JSON.stringify(leftovers().filter((key) => !isAmong(key, gone))));
  } catch {
    // It is tried again before the next reading.
  }
  return (key) => isAmong(key, gone);
}

/**
 * What the active account has on its way, with its files. It stays with the account until it has arrived, whatever
 * becomes of the app and of the session.
 */
export const kept = {
  async isThere(): Promise<boolean> {
    const hasGone = await eraseLeftovers();
    const keys = await read(store, (stored) => stored.getAllKeys(allFrom([box().name])));
    return keys.some((key) => isOfPayload(key) && !hasGone(key));
  },

  /** In the order of sending. */
  async all(): Promise<readonly { kept: Kept; payload: unknown }[]> {
    const hasGone = await eraseLeftovers();
    const own = allFrom([box().name]);
    const [keys, all] = await read(store, (stored) =>
      Promise.all([stored.getAllKeys(own), stored.getAll(own)]),
    );
    // A payload comes right after its entry.
    return keys
      .flatMap((key, index) =>
        isOfPayload(key) && !hasGone(key)
          ? { kept: all[index - 1] as Kept, payload: all[index] as unknown }
          : [],
      )
      .sort((a, b) => a.kept.number - b.kept.number);
  },

  /** The payload is written only where it is given: it may be large. */
  async put(entry: Kept, payload?: unknown): Promise<void> {
    const { draft, isGivenUp } = entry;
    await write(store, (stored) => [
      payload !== undefined && stored.put(payload, payloadKey(entry)),
      stored.put(entry, keyOf(entry)),
      draft && (payload !== undefined || isGivenUp) && stored.delete(allFrom(draft)),
    ]);
  },

  remove: (place: Place): Promise<void> => erase([keyOf(place), ...(place.draft ? [place.draft] : [])]),

  async clear(): Promise<void> {
    await write(store, (stored) => [stored.delete(allFrom([box().name]))]);
  },
};
