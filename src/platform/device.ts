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

/** Told when there may be a connection again. Returns the function that ends the listening. */
export function onReconnected(listener: () => void): () => void {
  addEventListener("online", listener);
  return () => removeEventListener("online", listener);
}

/** For what the browser doesn't notice by itself. */
export function tellReconnected(): void {
  dispatchEvent(new Event("online"));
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
 * another account, goes on with it.
 */
export const deviceId: string = makeDeviceId();

/** An account may hear late of what was done in a run long ago, when another one was in use since. */
const mostRuns = 100;

function runsHere(): readonly string[] {
  if (!canStore) return [deviceId];
  const known = localStorage.getItem("runs")?.split(" ") ?? [];
  if (known.includes(deviceId)) return known;
  const runs = [...known, deviceId].slice(-mostRuns);
  localStorage.setItem("runs", runs.join(" "));
  return runs;
}

const runs = runsHere();

/** Whether an id names this phone, in this run of the app or an earlier one: what was done there is no news here. */
export const isThisDevice = (id: unknown): boolean => runs.some((run) => run === id);

/** "name+build", written by the build. */
export const appVersion: string = __APP_VERSION__;
export const buildNumber: number = Number(appVersion.split("+").at(-1));

/** Where the app came from. A web app comes from no store. */
export const installSource = "IS_INSTALLED_FROM_LOCAL_SOURCE";
