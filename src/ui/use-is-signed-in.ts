import { useSyncExternalStore } from "react";
import { signedOut } from "~/data/http/status";
import { session, signedIn } from "~/data/session";

function listen(changed: () => void): () => void {
  const stops = [signedIn, signedOut].map((notifier) => notifier.listen(changed));
  return () => {
    for (const stop of stops) stop();
  };
}

/** Whether there is an account; draws again when that changes. */
export const useIsSignedIn = (): boolean => useSyncExternalStore(listen, () => session().hasToken);
