import "./platform/stand-ins";
import "./platform/errors-while-loading";
import "@fontsource-variable/vazirmatn";
import "./ui/theme.css";
import { createRoot } from "react-dom/client";
import { App } from "./app/app";
import {
  showBlockedStorage,
  showDamagedStore,
  showInsecurePage,
  showOpenElsewhere,
  showTrouble,
} from "./app/notice";
import { screens } from "./app/screens";
import { takeStartAddress } from "./app/start-address";
import { showToast } from "./core/toast";
import { commonText as text } from "./core/translations";
import { accountChanged, session, startSession } from "./data/account/session";
import { signedOut } from "./data/http/request";
import { applyAppearance } from "./data/settings/appearance";
import { DamagedStore } from "./data/store/box";
import type { HomeStart } from "./features/home/start-home";
import { initialNewUser } from "./features/introduction/new-user";
import { openSignIn } from "./features/sign-in/open-sign-in";
import { canStore } from "./platform/device";
import { eraseDeviceData } from "./platform/erase-device-data";
import { becomeOnlyTab } from "./platform/only-tab";
import { crashReports } from "./platform/reports";
import { closeAll, selectTab, startNavigation, type Tab } from "./ui/navigation";
import { provideScreens } from "./ui/screens";
import { provideSignIn } from "./ui/sign-in-gate";

/** Every unexpected error ends here, wherever in the app it happened. */
function takeError(error: unknown): void {
  crashReports.record(error);
  if (error instanceof DamagedStore) showDamagedStore(eraseDeviceData);
}

/** For an error that leaves nothing on the page. */
function giveUp(error: unknown): void {
  reportError(error);
  if (!(error instanceof DamagedStore)) showTrouble();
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
    throw new DamagedStore("The store can't be opened.", { cause });
  }
}

/** The feed, unless something else opened the app. */
function firstTab({ linkPath, notification }: HomeStart): Tab {
  if (notification !== null && notification !== "GLOBAL_MESSAGE") return "profile";
  return linkPath ? "explore" : "feed";
}

/** A guest goes on where the account was. */
async function becomeGuest(): Promise<void> {
  closeAll();
  selectTab("explore");
  showToast(text("You were signed out.\nPlease sign in again."), { seconds: 10 });
  const { clearTraces } = await import("./data/account/clear-traces");
  await clearTraces();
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
  signedOut.listen(becomeGuest);
  applyAppearance();
  initialNewUser();

  provideScreens(screens);
  provideSignIn(openSignIn);
  startNavigation();
  selectTab(firstTab(startAddress));
  createRoot(document.getElementById("root")!, { onUncaughtError: giveUp }).render(<App />);

  const { startBehindFirstFrame } = await import("./app/start-behind");
  startBehindFirstFrame(startAddress);
}

start().catch(giveUp);
