import { settings } from "./settings";

/** What the service worker tells the page. */
export type WorkerMessage = { push: Record<string, string> } | { tapped: string };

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

/** Takes back the notifications that the device still shows, also before the service worker was started here. */
export async function closeNotifications(): Promise<void> {
  const known = await navigator.serviceWorker?.getRegistration();
  for (const notification of (await known?.getNotifications()) ?? []) notification.close();
}

/** Whether push messages can be had here and the user hasn't decided yet. */
export const canAskForPush = (): boolean =>
  Boolean(settings.pushPublicKey && registration && globalThis.Notification?.permission === "default");

/** The browser asks the user. */
export const askForPush = (): Promise<NotificationPermission> => Notification.requestPermission();

/** The subscription that the server pushes to, as JSON text; null without the user's permission. */
export async function pushSubscription(): Promise<string | null> {
  const applicationServerKey = settings.pushPublicKey;
  if (!applicationServerKey || !registration) return null;
  if (globalThis.Notification?.permission !== "granted") return null;
  await navigator.serviceWorker.ready;
  const options = { userVisibleOnly: true, applicationServerKey };
  const subscription = await registration.pushManager.subscribe(options).catch(() => null);
  return subscription && JSON.stringify(subscription);
}

/** Ends what the server pushes to this device, until there is a new subscription. */
export async function endPushes(): Promise<void> {
  const known = await navigator.serviceWorker?.getRegistration();
  await (await known?.pushManager?.getSubscription())?.unsubscribe();
}
