import { createRoot } from "react-dom/client";
import { signedOut } from "~/data/http/request";
import { box, session, switchAccount } from "~/data/session/session";
import { prepareIntroduction } from "~/features/introduction/after-introduction";
import { openSignIn } from "~/features/sign-in/open-sign-in";
import { watchEnlarging } from "~/ui/motion/enlarged";
import { closeAll, selectTab, startNavigation, type Tab } from "~/ui/navigation/navigation";
import { provideScreens } from "~/ui/navigation/screens";
import { provideSignIn } from "~/ui/navigation/sign-in-gate";
import { App } from "./app";
import { screens } from "./screens";

/** The server has ended the session. Nothing of the account stays on show: the page starts anew for a guest. */
async function becomeGuest(): Promise<void> {
  closeAll();
  selectTab("explore");
  await session().end();
  try {
    const { clearTraces } = await import("~/data/account/clear-traces");
    await clearTraces();
  } catch (error) {
    reportError(error);
  }
  history.replaceState(history.state, "", "/?loggedOut");
  await switchAccount(box().name);
}

/** Draws the first frame. `onFailed` is told of an error that leaves nothing on the page. */
export async function showApp(firstTab: Tab, onFailed: (error: unknown) => void): Promise<void> {
  signedOut.listen(becomeGuest);
  provideScreens(screens);
  provideSignIn(openSignIn);
  startNavigation();
  watchEnlarging();
  selectTab(firstTab);
  await prepareIntroduction();
  createRoot(document.getElementById("root")!, { onUncaughtError: onFailed }).render(<App />);
}
