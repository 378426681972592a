const agent = globalThis.navigator?.userAgent ?? "";

/** Everything but iPhone and iPad counts as Android. */
export const os: "ios" | "android" =
  /iPhone|iPad/.test(agent) || (/Macintosh/.test(agent) && (navigator.maxTouchPoints ?? 0) > 1)
    ? "ios"
    : "android";

/** The locale name as phones write it, such as "fa_IR". */
export function localeName(): string {
  const name = navigator.language.replace("-", "_");
  return name === "fa" ? "fa_IR" : name;
}

/** Any working connection counts as Wi-Fi. */
export const isOnline = (): boolean => navigator.onLine !== false;

/** Returns the function that ends the listening. */
export function onReconnected(listener: () => void): () => void {
  addEventListener("online", listener);
  return () => removeEventListener("online", listener);
}

/** Whether the browser keeps anything for this site. With cookies blocked, even the question throws. */
export const canStore: boolean = (() => {
  try {
    return Boolean(globalThis.sessionStorage);
  } catch {
    return false;
  }
})();

function makeDeviceId(): string {
  const kept = canStore && sessionStorage.getItem("deviceId");
  if (kept) return kept;
  const made = (globalThis.crypto?.randomUUID?.() ?? Math.random().toString(36).slice(2)).slice(0, 15);
  if (canStore) sessionStorage.setItem("deviceId", made);
  return made;
}

/**
 * This run of the app, as the server tells the devices of one account apart. A page that starts anew, such as for
 * another account, goes on with it: what was done before isn't another device's.
 */
export const deviceId: string = makeDeviceId();

/** "name+build", written by the build. */
export const appVersion: string = __APP_VERSION__;
export const buildNumber: number = Number(appVersion.split("+").at(-1));

/** Where the app came from. A web app comes from no store. */
export const installSource = "IS_INSTALLED_FROM_LOCAL_SOURCE";
