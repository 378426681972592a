import { useRef, useState } from "react";
import { showToast } from "~/core/toast";
import { text } from "~/core/translations";
import { currentScreen, sendAnalyticsEvent } from "~/data/analytics";
import type { Page } from "~/data/models/page";
import { relationChanged, relations } from "~/data/relations";
import { PillButton } from "~/ui/buttons/action-buttons";
import { openProfile } from "~/ui/destinations";
import { useNotifier } from "~/ui/use-notifier";

/** Who changes their mind more often than this on one card has to wait. */
const mostChanges = 6;

/** Follows a suggested page, or leads to its profile when it is blocked. */
export function FollowBtnSuggestion({ page }: { page: Page }) {
  useNotifier(relationChanged);
  const [isBusy, setBusy] = useState(false);
  const changes = useRef(0);
  const pageId = page.pageId ?? "";
  const { isFollowing, isBlocked } = relations.of(page);

  const change = async () => {
    const refuse = () => showToast(text("Keep Calm and Try Again Later!"));
    if (changes.current >= mostChanges) return refuse();
    sendAnalyticsEvent(currentScreen, "unfollow_user");
    setBusy(true);
    const outcome = await (isFollowing ? relations.unfollow(pageId, true) : relations.follow(pageId, true));
    setBusy(false);
    if (!outcome || outcome === "tooOften") refuse();
    else changes.current++;
  };

  if (isBlocked) {
    return (
      <PillButton filled onClick={() => void openProfile({ ...page, pageId }, { envType: "NULL" })}>
        {text("unblock")}
      </PillButton>
    );
  }
  return (
    <PillButton filled={!isFollowing} busy={isBusy} onClick={() => void change()}>
      {text(isFollowing ? "UnFollow" : "Follow")}
    </PillButton>
  );
}
