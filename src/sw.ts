/// <reference lib="webworker" />
import { isPagePath } from "./core/page-paths";
import { plainKeys } from "./core/storage-keys";
import { isPersian, language } from "./core/translations";
import { keptPushes } from "./data/notifications/kept-pushes";
import { pushNotice } from "./data/notifications/push-notice";
import { type NotificationDataType, type PushData, readPush } from "./data/notifications/push-notification";
import { isPushAllowed } from "./data/settings/push-switches";
import { isChromium } from "./media/worker/is-chromium";
import { pictureFromCache } from "./platform/picture-cache";
import { preferences } from "./platform/preferences";
import { keepShared } from "./platform/shared-files";

const worker = self as unknown as ServiceWorkerGlobalScope;
const shell = `shell-${__APP_VERSION__}`;

// Offline start: the page and what it is built from are kept, one set for each build.

const fileList = "/kept-files.json";

/** Keeps the newest page, which may bring new settings, and what is missing of its files. */
async function keepShell(): Promise<void> {
  const cache = await caches.open(shell);
  const page = await fetch("/");
  // During an update servers of two builds may answer in turns. Each build's page starts with a script of its own.
  if (!(await page.clone().text()).includes(__START_SCRIPT__))
    throw new Error("The server has another build.");
  // The list is kept with the last of its files.
  if (await cache.match(fileList)) return cache.put("/", page);
  const files: string[] = await (await fetch(fileList)).json();
  if (!files.includes(__START_SCRIPT__)) throw new Error("The list is that of another build.");
  const kept = new Set((await cache.keys()).map(({ url }) => new URL(url).pathname));
  // Other browsers need the coder of sounds for every video, and the server has only that of its newest build.
  const missing = files.filter((file) => !kept.has(file) && !(isChromium && file.includes("aac-encoder")));
  // A full phone loads them as it needs them, and has room again once the older build has gone.
  await Promise.all([cache.put("/", page), cache.addAll([...missing, fileList])]).catch((error) => {
    if (error.name !== "QuotaExceededError") throw error;
  });
}

async function dropOldShells(): Promise<void> {
  const names = await caches.keys();
  await Promise.all(
    names.filter((name) => name.startsWith("shell-") && name !== shell).map((name) => caches.delete(name)),
  );
  await worker.clients.claim();
}

async function fromShell(event: FetchEvent, path: string): Promise<Response> {
  // On a full phone the browser reads no copies.
  const cache = await caches.open(shell).catch(() => null);
  const kept = await cache?.match(path).catch(() => null);
  if (path === "/") event.waitUntil(keepShell().catch(() => {}));
  if (kept) return kept;
  const found = await fetch(event.request);
  // What most never need is kept once it was needed.
  if (cache && path !== "/" && found.status === 200)
    event.waitUntil(cache.put(path, found.clone()).catch(() => {}));
  return found;
}

/** The account whose pushes this worker takes, by the name of its box. The worker of the page itself takes none. */
const [, account] = /\/push\/(.+)\/$/.exec(worker.registration.scope) ?? [];

if (!account) {
  worker.addEventListener("install", (event) => event.waitUntil(keepShell()));
  worker.addEventListener("activate", (event) => event.waitUntil(dropOldShells()));
}

/** Another app hands something over: the page picks it up as it starts. */
async function receiveShared(request: Request): Promise<Response> {
  await keepShared(await request.formData()).catch(console.error);
  return Response.redirect("/?shared", 303);
}

worker.addEventListener("fetch", (event) => {
  const { request } = event;
  const { pathname, origin } = new URL(request.url);
  const path = origin === worker.location.origin ? pathname : "";
  if (request.method === "POST" && path === "/share") event.respondWith(receiveShared(request));
  if (request.method !== "GET") return;
  if (request.mode === "navigate" && isPagePath(path)) event.respondWith(fromShell(event, "/"));
  else if (/^\/(built|assets)\//.test(path)) event.respondWith(fromShell(event, path));
  else if (request.destination === "image") {
    event.respondWith(pictureFromCache(request, (work) => event.waitUntil(work)));
  }
});

// The page asks for the waiting build when the user wants it.
worker.addEventListener("message", (event) => {
  if (event.data === "update") void worker.skipWaiting();
});

// Push messages.

/** The windows in which the app runs; one from which another has taken over only says so. */
async function openWindows(): Promise<readonly WindowClient[]> {
  const windows = await worker.clients.matchAll({ type: "window", includeUncontrolled: true });
  return windows.filter(({ url }) => !url.endsWith("?elsewhere"));
}

/** Safari takes the permission away from whoever answers a push without a notification. */
async function showNothing(): Promise<void> {
  if ("userAgentData" in navigator || !navigator.userAgent.includes("AppleWebKit")) return;
  const { registration } = worker;
  const tag = "nothing";
  await registration.showNotification("Tavlo", { tag, silent: true });
  for (const notification of await registration.getNotifications({ tag })) notification.close();
}

async function receive(data: PushData, account: string): Promise<void> {
  const inView = (await openWindows()).find((client) => client.visibilityState === "visible");
  if (inView) {
    inView.postMessage({ push: data, account });
    return showNothing();
  }

  const push = readPush(data);
  const isShown = push && (!push.type || (await isPushAllowed(push.type, "closed")));
  // A full phone doesn't count it, and still tells of it.
  await keptPushes.add(account, isShown ? push : null).catch(console.error);
  if (!isShown) return showNothing();
  language.set((await preferences.get(plainKeys.language)) === "en" ? "en" : "fa");
  // A message to all comes to each account of the phone, and is told once.
  const isToAll = push.type === "GLOBAL_MESSAGE";
  const { title, body, tag } = pushNotice(push, isToAll ? null : await keptPushes.nameOf(account));
  const options: NotificationOptions & { renotify: boolean } = {
    body,
    tag: `${tag} ${isToAll ? body : account}`,
    // A later push of the same kind takes the place of the last one, and is heard as well.
    renotify: !isToAll,
    icon: "/assets/icons/icon-192.png",
    badge: "/assets/icons/badge-96.png",
    lang: language.value,
    dir: isPersian() ? "rtl" : "ltr",
    data: push.type,
  };
  await worker.registration.showNotification(title, options);
}

worker.addEventListener("push", (event) => {
  let data: PushData = {};
  try {
    data = event.data?.json() ?? {};
  } catch {
    // Not a message of ours: it counts, and nothing else is known of it.
  }
  // There was one subscription for all accounts once.
  const end = async () => (await worker.registration.pushManager.getSubscription())?.unsubscribe();
  event.waitUntil(account ? receive(data, account) : end());
});

async function openApp(type: NotificationDataType | null): Promise<void> {
  const [open] = await openWindows();
  open?.postMessage({ tapped: type ?? "", account });
  const address = `/?notification=${type ?? ""}&account=${account}`;
  await (open ? open.focus() : worker.clients.openWindow(address));
}

worker.addEventListener("notificationclick", (event) => {
  event.notification.close();
  event.waitUntil(openApp(event.notification.data));
});
