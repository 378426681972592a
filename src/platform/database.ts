import { deleteDB, type IDBPDatabase, openDB } from "idb";

let opened: Promise<IDBPDatabase> | null = null;

/**
 * The app's one database on this device; the page and the service worker both open it. Safari's private windows keep no
 * files: a transaction that puts one there fails, and where it puts anything else before, it never ends.
 */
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
