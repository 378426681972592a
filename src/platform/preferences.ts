import { database, read, write } from "./database";

type Value = boolean | number | string;

/** Small values of the device, shared by all accounts and by the service worker. */
export const preferences = {
  get: async <T>(key: string): Promise<T | null> =>
    (await read("preferences", (stored) => stored.get(key))) ?? null,

  /** Returns the old value. */
  async set<T extends Value>(key: string, value: T): Promise<T | null> {
    const [old] = await write("preferences", (stored) => [stored.get(key), stored.put(value, key)]);
    return (old as T | undefined) ?? null;
  },

  /** For the service worker: reads and writes in one step, since a page may take over the value meanwhile. */
  async update<T extends Value>(key: string, change: (old: T | null) => T): Promise<void> {
    const { store, done } = (await database()).transaction("preferences", "readwrite");
    await store.put(change((await store.get(key)) ?? null), key);
    await done;
  },
};
