import { createRoot } from "react-dom/client";
import { showToast } from "~/core/toast";
import { commonText as text } from "~/core/translations";
import { signedOut } from "~/data/http/request";
import { prepareIntroduction } from "~/features/introduction/after-introduction";
import { openSignIn } from "~/features/sign-in/open-sign-in";
import { watchEnlarging } from "~/ui/motion/enlarged";
import { closeAll, selectTab, startNavigation, type Tab } from "~/ui/navigation/navigation";
import { provideScreens } from "~/ui/navigation/screens";
import { provideSignIn } from "~/ui/navigation/sign-in-gate";
import { App } from "./app";
import { screens } from "./screens";

/** A guest goes on where the account was. */
async function becomeGuest(): Promise<void> {
  closeAll();
  selectTab("explore");
  showToast(text("You were logged out.\nPlease log in again."), { seconds: 10 });
  const { clearTraces } = await import("~/data/account/clear-traces");
  await clearTraces();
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
