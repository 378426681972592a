import { useEffect, useEffectEvent } from "react";
import { showToast } from "~/core/toast";
import { type ContentsEvent, updateContents } from "~/data/events/update-contents";
import { useIsInView } from "~/ui/navigation";
import type { Profile } from "./profile";
import { text } from "./texts";

const aboutOwnPage: Partial<Record<ContentsEvent["type"], () => string>> = {
  "po.deleted": () => text("A post was deleted with this account on another device."),
  "pg.profileUpdated": () => text("Your details were changed on another device"),
  "pg.photoUpdated": () => text("Your picture was changed on another device"),
  "pg.photoRemoved": () => text("Your picture was removed on another device"),
};

function messageAbout({ isOwn, pageId }: Profile, event: ContentsEvent): string | undefined {
  if (isOwn) return aboutOwnPage[event.type]?.();
  if (!("pageId" in event) || event.pageId !== pageId) return;
  if (event.type === "pg.unfollowPage") return text("Unfollowed with this account on another device");
  // Where the page has said yes to the user, its posts tell.
  if (event.type === "pg.followPage" && !event.acceptFollowRequest)
    return text("Followed with this account on another device");
}

/** Tells why the page changes by itself while the user looks at it. */
export function useOtherDevices(profile: Profile): void {
  const isInView = useIsInView();
  const tell = useEffectEvent((event: ContentsEvent | null) => {
    const message = isInView && event && messageAbout(profile, event);
    if (message) showToast(message);
  });
  useEffect(() => updateContents.listen((event) => tell(event)), []);
}
