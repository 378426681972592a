import { settings } from "./settings";

/** What the service worker tells the page. `account` is the name of that account's box. */
export type WorkerMessage = { account: string } & ({ push: Record<string, string> } | { tapped: string });

let registration: ServiceWorkerRegistration | null = null;

export async function startServiceWorker(listener: (message: WorkerMessage) => void): Promise<void> {
  if (!import.meta.env.PROD || !navigator.serviceWorker) return;
  navigator.serviceWorker.addEventListener("message", (event) => listener(event.data));
  registration = await navigator.serviceWorker.register("/sw.js", { updateViaCache: "none" });
}

/** Brings the newest build onto the page. */
export async function installUpdate(): Promise<void> {
  await registration?.update().catch(() => {});
  const next = registration?.waiting ?? registration?.installing;
  if (next) {
    const hasEnded = new Promise<void>((resolve) => {
      navigator.serviceWorker.addEventListener("controllerchange", () => resolve());
      // A build that couldn't be loaded in full leaves the one that is there.
      next.addEventListener("statechange", () => next.state === "redundant" && resolve());
    });
    next.postMessage("update");
    await hasEnded;
  }
  location.reload();
}

/** A push doesn't say whose it is: each account has a service worker of its own that takes no others. */
const pushScope = (account: string): string => `/push/${account}/`;

/** Takes back the notifications that the device still shows for an account. */
export async function closeNotifications(account: string): Promise<void> {
  const known = await navigator.serviceWorker?.getRegistration(pushScope(account));
  for (const notification of (await known?.getNotifications()) ?? []) notification.close();
}

/** Whether push messages can be had here and the user hasn't decided yet. */
export const canAskForPush = (): boolean =>
  Boolean(settings.pushPublicKey && registration && globalThis.Notification?.permission === "default");

/** Whether the user has refused push messages, or the browser has none, like an iPhone's before the app is installed. */
export const isPushRefused = (): boolean => (globalThis.Notification?.permission ?? "denied") === "denied";

/** The browser asks the user. */
export const askForPush = (): Promise<NotificationPermission> => Notification.requestPermission();

/** Resolves when a service worker that was just registered can do its work. */
const started = ({ installing }: ServiceWorkerRegistration): Promise<void> =>
  new Promise((resolve) => {
    if (!installing) return resolve();
    installing.addEventListener("statechange", () => {
      if (installing.state === "activated" || installing.state === "redundant") resolve();
    });
  });

/** Where the server pushes to for an account, as JSON text; null without the user's permission. */
export async function pushSubscription(account: string): Promise<string | null> {
  const applicationServerKey = settings.pushPublicKey;
  if (!applicationServerKey || !registration) return null;
  if (globalThis.Notification?.permission !== "granted") return null;
  const own = await navigator.serviceWorker.register("/sw.js", {
    scope: pushScope(account),
    updateViaCache: "none",
  });
  await started(own);
  const options = { userVisibleOnly: true, applicationServerKey };
  const subscription = await own.pushManager.subscribe(options).catch(() => null);
  return subscription && JSON.stringify(subscription);
}

/** Ends what the server pushes to this device for an account, until there is a new subscription. */
export async function endPushes(account: string): Promise<void> {
  const known = await navigator.serviceWorker?.getRegistration(pushScope(account));
  await (await known?.pushManager?.getSubscription())?.unsubscribe();
}
