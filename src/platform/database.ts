import { deleteDB, type IDBPDatabase, type IDBPObjectStore, openDB } from "idb";

let opened: Promise<IDBPDatabase> | null = null;

/** The app's one database on this device; the page and the service worker both open it. */
export function database(): Promise<IDBPDatabase> {
  opened ??= openDB("tavlo", 2, {
    upgrade(db) {
      for (const store of ["boxes", "preferences", "keys", "uploads"]) {
        if (!db.objectStoreNames.contains(store)) db.createObjectStore(store);
      }
    },
    blocking: () => void closeDatabase(),
    terminated: () => {
      opened = null;
    },
  }).catch((error) => {
    opened = null;
    throw error;
  });
  return opened;
}

type Stored<Mode extends IDBTransactionMode> = IDBPObjectStore<unknown, [string], string, Mode>;

/**
 * Asks for several things at once. Safari freezes a page that the user leaves, and what one has begun holds up every
 * later page: so its end is told with its beginning, and nothing waits for the page in between.
 */
async function ask<Mode extends "readonly" | "readwrite", Answer>(
  store: string,
  mode: Mode,
  requests: (stored: Stored<Mode>, done: Promise<void>) => Promise<Answer>,
): Promise<Answer> {
  const db = await database();
  const transaction = db.transaction(store, mode);
  const answer = requests(transaction.store, transaction.done);
  transaction.commit();
  return new Promise((resolve, reject) => {
    // Chromium closes it where the disk is full, and never answers what it was asked just before.
    const giveUp = () => reject(new DOMException("The browser has closed the database.", "AbortError"));
    db.addEventListener("close", giveUp);
    answer.finally(() => db.removeEventListener("close", giveUp)).then(resolve, reject);
  });
}

export const read = <Answer>(
  store: string,
  requests: (stored: Stored<"readonly">) => Promise<Answer>,
): Promise<Answer> => ask(store, "readonly", requests);

/**
 * Writes all of it, or nothing. Files go first: Safari's private windows keep none, and where something else comes
 * before, they never say so.
 */
export const write = (
  store: string,
  requests: (stored: Stored<"readwrite">) => readonly unknown[],
): Promise<readonly unknown[]> =>
  ask(store, "readwrite", async (stored, done) => {
    const [answers] = await Promise.all([Promise.all(requests(stored)), done]);
    return answers;
  });

/** A key and all that begin with it. */
export const allFrom = (key: readonly string[]) => IDBKeyRange.bound(key, [...key, []]);

async function closeDatabase(): Promise<void> {
  const closing = opened;
  opened = null;
  (await closing)?.close();
}

export async function eraseDatabase(): Promise<void> {
  await closeDatabase().catch(() => {});
  await deleteDB("tavlo");
}
