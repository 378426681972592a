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

type Stored = IDBPObjectStore<unknown, [string], string, "readwrite">;

/**
 * Writes all that is asked for at once, or nothing of it. Files go first: Safari's private windows keep none, and where
 * something else comes before, they never say so.
 */
export async function write(store: string, ask: (stored: Stored) => readonly unknown[]): Promise<void> {
  const transaction = (await database()).transaction(store, "readwrite");
  const asked = ask(transaction.store);
  // Safari freezes pages that the user leaves. What one of them hasn't ended holds up every later page.
  transaction.commit();
  await Promise.all([...asked, transaction.done]);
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
