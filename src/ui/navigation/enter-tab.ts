import { session } from "~/data/session/session";
import { selectTab, type Tab } from "./navigation";
import { ensureSignedIn } from "./sign-in-gate";

export const isForMembers = (tab: Tab): boolean => tab !== "explore";

/** Shows a tab. A guest signs in first where that is needed, or else ends in explore. */
export async function enterTab(tab: Tab): Promise<void> {
  selectTab(tab);
  if (isForMembers(tab) && !(await ensureSignedIn())) selectTab("explore");
}

/** The feed, or explore for a guest: where the user goes on after something that covered the tabs. */
export const goHome = (): void => selectTab(session().hasToken ? "feed" : "explore");
