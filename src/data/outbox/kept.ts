import { allFrom, database } from "~/platform/database";
import { box } from "../account/session";

/** What stood on the server before something was first sent. */
interface Before {
  readonly ids: readonly (string | null)[];
  /** When the newest of it was made, by the server's clock. */
  readonly newest: number;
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
  /** Null until it was first tried. */
  readonly before: Before | null;
  /** When all of it had left, by the phone's clock. The server can't have made anything of less. */
  readonly leftAt?: number | null;
  /** Why it waits for its author. */
  readonly failure: Failure | null;
  /** How often the app has ended while it was made ready, with nobody having left it. */
  readonly crashes: number;
}

export interface Failure {
  /**
   * "unusable": it can't be sent at all. "refused": the server didn't take it. "doubtful": it may be there already.
   * "crashed": making it ready ends the app.
   */
  readonly reason: "unusable" | "refused" | "doubtful" | "crashed";
  /** That of the server's refusal. */
  readonly status: number | null;
}

const store = "uploads";
type Place = Pick<Kept, "account" | "id">;
const keyOf = ({ account, id }: Place) => [account, id];
const payloadKey = (place: Place) => [...keyOf(place), "payload"];

/**
 * What the active account has on its way, with its files. It stays with the account until it has arrived, whatever
 * becomes of the app and of the session.
 */
export const kept = {
  isThere: async (): Promise<boolean> => (await (await database()).count(store, allFrom([box().name]))) > 0,

  /** In the order of sending. */
  async all(): Promise<readonly { kept: Kept; payload: unknown }[]> {
    const { store: stored } = (await database()).transaction(store);
    const keys = (await stored.getAllKeys(allFrom([box().name]))) as string[][];
    const all = await Promise.all(
      keys
        .filter(({ length }) => length === 2)
        .map(async (key) => ({
          kept: (await stored.get(key)) as Kept,
          payload: await stored.get([...key, "payload"]),
        })),
    );
    return all.filter(({ payload }) => payload).sort((a, b) => a.kept.number - b.kept.number);
  },

  /** The payload is written only where it is given: it may be large. Without one, what isn't kept any more stays so. */
  async put(entry: Kept, payload?: unknown): Promise<void> {
    const { store: stored, done } = (await database()).transaction(store, "readwrite");
    // It may hold files, which go first: see `database`.
    const written = payload !== undefined && stored.put(payload, payloadKey(entry));
    if (!written && !(await stored.count(keyOf(entry)))) return;
    await Promise.all([written, stored.put(entry, keyOf(entry)), done]);
  },

  remove: async (place: Place): Promise<void> => (await database()).delete(store, allFrom(keyOf(place))),

  clear: async (): Promise<void> => (await database()).delete(store, allFrom([box().name])),
};
