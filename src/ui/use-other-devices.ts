import { useEffect, useEffectEvent } from "react";
import { showToast } from "~/core/toast";
import { type ContentsEvent, updateContents } from "~/data/events/update-contents";

/** Says what the account does on another device with something that the user watches here. */
export function useOtherDevices(
  isWatched: boolean,
  messageAbout: (event: ContentsEvent) => string | undefined,
): void {
  const tell = useEffectEvent((event: ContentsEvent | null) => {
    const message = isWatched && event && messageAbout(event);
    if (message) showToast(message);
  });
  useEffect(() => updateContents.listen((event) => tell(event)), []);
}
