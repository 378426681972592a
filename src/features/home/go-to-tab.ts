import { sendAnalyticsEvent } from "~/data/analytics";
import { session } from "~/data/session";
import { closeScreensOfTab, jumpTopOfList, navigation, selectTab, type Tab } from "~/ui/navigation";
import { ensureSignedIn } from "~/ui/sign-in-gate";

export const isForMembers = (tab: Tab): boolean => tab !== "explore";

/** What a tap on the tab bar does. A guest who turns away from the sign-in ends in explore. */
export async function goToTab(tab: Tab): Promise<void> {
  if (tab === navigation.value.tab && !closeScreensOfTab(tab)) jumpTopOfList.set(tab);
  selectTab(tab);
  if (tab === "feed" && session().hasToken) sendAnalyticsEvent("feeds_screen");
  if (isForMembers(tab) && !(await ensureSignedIn())) selectTab("explore");
}

/** The feed, or explore for a guest: where the user goes on after something that covered the tabs. */
export const goHome = (): void => selectTab(session().hasToken ? "feed" : "explore");
