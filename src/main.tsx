import "@fontsource-variable/vazirmatn";
import "./ui/theme.css";
import { createRoot } from "react-dom/client";
import { App } from "./app/app";
import { showInsecurePage, showOpenElsewhere, showStartFailure } from "./app/notice";
import { provideScreens } from "./app/provide-screens";
import { takeStartAddress } from "./app/start-address";
import { reportError } from "./core/report-error";
import { applyAppearance } from "./data/appearance";
import { accountChanged, session, startSession } from "./data/session";
import type { HomeStart } from "./features/home/start-home";
import { initialNewUser } from "./features/introduction/new-user";
import { eraseDatabase } from "./platform/database";
import { becomeOnlyTab } from "./platform/only-tab";
import { crashReports } from "./platform/reports";
import { selectTab, startNavigation, type Tab } from "./ui/navigation";

/** Another tab takes over: what runs here ends, and what was written is safe before the other one reads it. */
async function leave(): Promise<void> {
  const leaving = session();
  showOpenElsewhere();
  await leaving.end();
  await leaving.box.flush();
}

/** The feed, unless something else opened the app. */
function firstTab({ linkPath, openedFromNotification }: HomeStart): Tab {
  if (openedFromNotification) return "profile";
  return linkPath ? "explore" : "feed";
}

/** Before the first frame comes only what it needs; the rest starts behind it. */
async function start(): Promise<void> {
  if (!isSecureContext) return showInsecurePage();
  const startAddress = takeStartAddress();
  // The feed's code comes while the store opens; the tab tells when it doesn't.
  if (document.documentElement.dataset.signedIn === "true") {
    import("./features/feed/home-feed-screen").catch(() => {});
  }
  try {
    await becomeOnlyTab(leave);
    await startSession();
    await applyAppearance();
    initialNewUser();
  } catch (error) {
    reportError(error);
    return showStartFailure(eraseDatabase);
  }
  accountChanged.listen(() => location.reload());
  addEventListener("error", (event) => crashReports.record(event.error));
  addEventListener("unhandledrejection", (event) => crashReports.record(event.reason));
  provideScreens();
  startNavigation();
  selectTab(firstTab(startAddress));
  createRoot(document.getElementById("root")!).render(<App start={startAddress} />);
  const { startBehindFirstFrame } = await import("./app/start-behind");
  startBehindFirstFrame();
}

void start();
