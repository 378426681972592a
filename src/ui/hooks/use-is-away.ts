import { useSyncExternalStore } from "react";
import { isAway, onPaused, onResumed } from "~/platform/life-cycle";

function listen(tell: () => void): () => void {
  const stops = [onPaused(tell), onResumed(tell)];
  return () => {
    for (const stop of stops) stop();
  };
}

/** Whether the app has left the screen. */
export const useIsAway = (): boolean => useSyncExternalStore(listen, isAway);
