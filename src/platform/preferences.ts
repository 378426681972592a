import { database, write } from "./database";

/** Small values of the device, shared by all accounts and by the service worker. */
export const preferences = {
  async get<T>(key: string): Promise<T | null> {
    return (await (await database()).get("preferences", key)) ?? null;
  },

  set: (key: string, value: boolean | number | string): Promise<void> =>
    write("preferences", (stored) => [stored.put(value, key)]),

  /** Reads and writes in one step, since page and service worker may both be counting. Returns the old value. */
  async update<T extends boolean | number | string>(
    key: string,
    change: (old: T | null) => T,
  ): Promise<T | null> {
    const transaction = (await database()).transaction("preferences", "readwrite");
    const old: T | null = (await transaction.store.get(key)) ?? null;
    void transaction.store.put(change(old), key);
    transaction.commit();
    await transaction.done;
    return old;
  },
};
