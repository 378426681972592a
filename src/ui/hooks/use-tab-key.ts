import { useSyncExternalStore } from "react";

let isUsed = false;

function listen(tell: () => void): () => void {
  const notice = ({ key }: KeyboardEvent) => {
    if (key !== "Tab" || isUsed) return;
    isUsed = true;
    tell();
  };
  document.addEventListener("keydown", notice, { capture: true });
  return () => document.removeEventListener("keydown", notice, { capture: true });
}

/** Whether the user goes from control to control by the Tab key. True before the first press has moved the focus. */
export const useTabKey = (): boolean => useSyncExternalStore(listen, () => isUsed);
