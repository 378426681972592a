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
  requests: (stored: Stored<Mode>) => Answer,
): Promise<{ answer: Answer; done: Promise<void> }> {
  const transaction = (await database()).transaction(store, mode);
  const answer = requests(transaction.store);
  transaction.commit();
  return { answer, done: transaction.done };
}

export const read = async <Answer>(
  store: string,
  requests: (stored: Stored<"readonly">) => Promise<Answer>,
): Promise<Answer> => (await ask(store, "readonly", requests)).answer;

/**
 * Writes all of it, or nothing. Files go first: Safari's private windows keep none, and where something else comes
 * before, they never say so.
 */
export async function write(
  store: string,
  requests: (stored: Stored<"readwrite">) => readonly unknown[],
): Promise<readonly unknown[]> {
  const { answer, done } = await ask(store, "readwrite", requests);
  const [answers] = await Promise.all([Promise.all(answer), done]);
  return answers;
}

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
