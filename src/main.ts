import "./platform/stand-ins";
import "./platform/errors-while-loading";
import "@fontsource-variable/vazirmatn";
import "./ui/theme.css";
import type { Tab } from "~/ui/navigation/navigation";
import {
  showBlockedStorage,
  showDamagedStore,
  showFullPhone,
  showInsecurePage,
  showOpenElsewhere,
  showTrouble,
} from "./app/notice";
import { showApp } from "./app/show-app";
import { takeStartAddress } from "./app/start-address";
import { opensScreen } from "./core/page-paths";
import { wait } from "./core/wait";
import { accountChanged, session, startSession } from "./data/session/session";
import { applyAppearance } from "./data/settings/appearance";
import { DamagedStore } from "./data/store/box";
import { beginFeed } from "./features/feed/begin-feed";
import { exploreIsCovered } from "./features/home/covered-explore";
import type { HomeStart } from "./features/home/start-home";
import { introduceNewUser } from "./features/introduction/new-user";
import { canStore } from "./platform/device";
import { eraseDeviceData } from "./platform/erase-device-data";
import { becomeOnlyTab } from "./platform/only-tab";
import { crashReports } from "./platform/reports";

/** Every unexpected error ends here, wherever in the app it happened. */
function takeError(error: unknown): void {
  crashReports.record(error);
  if (error instanceof DamagedStore) showDamagedStore(eraseDeviceData);
}

const isFull = (error: unknown): boolean => (error as Error | null)?.name === "QuotaExceededError";

/** For an error that leaves nothing on the page. */
function giveUp(error: unknown): void {
  reportError(error);
  if (isFull(error)) showFullPhone();
  else if (!(error instanceof DamagedStore)) showTrouble();
}

/**
 * Another tab takes over: what was written here is safe before that one reads it. This page starts anew and only says
 * so, that nothing of it goes on.
 */
async function leave(): Promise<void> {
  try {
    const leaving = session();
    await leaving.end();
    await leaving.box.flush();
  } finally {
    history.replaceState(history.state, "", "/?elsewhere");
    location.reload();
  }
}

async function openStore(): Promise<void> {
  try {
    await startSession();
  } catch (cause) {
    if (isFull(cause)) throw cause;
    throw new DamagedStore("The store can't be opened.", { cause });
  }
}

/** The feed, unless something else opened the app. */
function firstTab({ linkPath, notification, wasLoggedOut }: HomeStart): Tab {
  if (notification !== null && notification !== "GLOBAL_MESSAGE") return "profile";
  return linkPath || wasLoggedOut ? "explore" : "feed";
}

/** Before the first frame comes only what it needs, in this order; the rest starts behind it. */
async function start(): Promise<void> {
  addEventListener("error", ({ error, message }) => takeError(error ?? message));
  addEventListener("unhandledrejection", ({ reason }) => takeError(reason));
  if (!isSecureContext) return showInsecurePage();
  if (!canStore) return showBlockedStorage();
  const startAddress = takeStartAddress();
  if (startAddress.isElsewhere) return showOpenElsewhere();

  await becomeOnlyTab(leave);
  await openStore();
  accountChanged.listen(() => location.reload());
  applyAppearance();
  introduceNewUser();
  const tab = firstTab(startAddress);
  exploreIsCovered.set(opensScreen(startAddress.linkPath));
  // On its way while the screens are being drawn.
  const firstPost = tab === "feed" && session().hasToken ? beginFeed() : null;
  const isAskedForMore = startAddress.hasShared || startAddress.notification !== null;

  await showApp(tab, giveUp);
  // Nothing else holds up the first post, unless that takes long.
  if (!isAskedForMore) await Promise.race([firstPost, wait(3)]).catch(reportError);
  const { startBehindFirstFrame } = await import("./app/start-behind");
  startBehindFirstFrame(startAddress);
}

start().catch(giveUp);
