import { useEffect, useEffectEvent } from "react";
import { showToast } from "~/core/toast";
import { type AccountEvent, accountEvents } from "~/data/events/account-events";

/** Says what the account does on another device with something that the user watches here. */
export function useOtherDevices(
  isWatched: boolean,
  messageAbout: (event: AccountEvent) => string | undefined,
): void {
  const tell = useEffectEvent((event: AccountEvent | null) => {
    const message = isWatched && event && messageAbout(event);
    if (message) showToast(message);
  });
  useEffect(() => accountEvents.listen((event) => tell(event)), []);
}
