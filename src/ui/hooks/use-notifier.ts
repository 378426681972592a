import { useEffect, useState, useSyncExternalStore } from "react";
import type { Notifier } from "~/core/notifier";

/** Draws again whenever the notifier is set. */
export function useNotifier<T>(notifier: Notifier<T>): T {
  useSyncExternalStore(notifier.listen, () => notifier.deliveries);
  return notifier.value;
}

/** The state of a screen: made once, started when the screen stands, and closed with it. */
export function useOwn<State extends { start?(): void; close(): void }>(create: () => State): State {
  const [own] = useState(create);
  useEffect(() => {
    own.start?.();
    return () => own.close();
  }, [own]);
  return own;
}
