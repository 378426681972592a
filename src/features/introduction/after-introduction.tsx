import { type ComponentType, type ReactNode, useEffect, useState } from "react";
import { useNotifier } from "~/ui/use-notifier";
import { leaveIntroduction, showsIntroduction } from "./new-user";

/** What it holds shows once a new user has seen the introduction; for all others at once. */
export const AfterIntroduction = ({ children }: { children: ReactNode }) =>
  useNotifier(showsIntroduction) ? <FirstStart /> : children;

function FirstStart() {
  const [Introduction, setIntroduction] = useState<ComponentType<{ onDone: () => void }> | null>(null);
  useEffect(() => {
    // Where it can't be loaded, the app does without.
    import("./introduction").then((loaded) => setIntroduction(() => loaded.Introduction), leaveIntroduction);
  }, []);
  return Introduction && <Introduction onDone={leaveIntroduction} />;
}
