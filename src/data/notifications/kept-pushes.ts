import { storageKey } from "~/core/storage-keys";
import { preferences } from "~/platform/preferences";
import type { DataNotification } from "./push-notification";

const keyOf = (name: "notificationCounter" | "notificationDetail" | "notificationName", account: string) =>
  `${storageKey(name)} ${account}`;

/**
 * What was pushed while nobody looked, for each account of the device by the name of its box. Service worker and page
 * share it.
 */
export const keptPushes = {
  /** Each counts. `push` is null where it isn't shown. */
  async add(account: string, push: DataNotification | null): Promise<void> {
    await preferences.update<number>(keyOf("notificationCounter", account), (count) => (count ?? 0) + 1);
    if (push) await preferences.set(keyOf("notificationDetail", account), JSON.stringify(push));
  },

  /** How many have come since the last time, and the last one that was shown. */
  async take(account: string): Promise<{ count: number; last: string }> {
    const count = await preferences.set<number>(keyOf("notificationCounter", account), 0);
    const last = await preferences.get<string>(keyOf("notificationDetail", account));
    return { count: count ?? 0, last: last ?? "" };
  },

  async forget(account: string): Promise<void> {
    await preferences.set(keyOf("notificationDetail", account), "");
  },

  /** What notifications call the account; empty where the user has only one. */
  nameOf: (account: string): Promise<string | null> => preferences.get(keyOf("notificationName", account)),

  async setName(account: string, name: string): Promise<void> {
    await preferences.set(keyOf("notificationName", account), name);
  },
};
