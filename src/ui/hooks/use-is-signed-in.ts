import { useSyncExternalStore } from "react";
import { listenToAll } from "~/core/notifier";
import { signedOut } from "~/data/http/request";
import { session, signedIn } from "~/data/session/session";

const listen = listenToAll(signedIn, signedOut);

/** Whether there is an account; draws again when that changes. */
export const useIsSignedIn = (): boolean => useSyncExternalStore(listen, () => session().hasToken);
