import type { ComponentType, ReactNode } from "react";
import { useNotifier } from "~/ui/hooks/use-notifier";
import { leaveIntroduction, showsIntroduction } from "./new-user";

let Introduction: ComponentType<{ onDone: () => void }> | null = null;

/** A newcomer's page says so: it's on its way while the store opens. */
if ("newcomer" in document.documentElement.dataset) void import("./introduction").catch(() => {});

/** Has it ready for the first frame of a new user. Where it can't be loaded, the app does without. */
export async function prepareIntroduction(): Promise<void> {
  if (!showsIntroduction.value) return;
  try {
    ({ Introduction } = await import("./introduction"));
  } catch {
    leaveIntroduction();
  }
}

/** What it holds shows once a new user has seen the introduction; for all others at once. */
export const AfterIntroduction = ({ children }: { children: ReactNode }) =>
  useNotifier(showsIntroduction) && Introduction ? <Introduction onDone={leaveIntroduction} /> : children;
