import { useState } from "react";
import { limiter } from "~/core/limiter";
import { showFailure } from "~/core/toast";
import type { ProfileResponseSuggestion } from "~/data/people/profile";
import { relationChanged, relations } from "~/data/people/relations";
import { currentScreen, sendAnalyticsEvent } from "~/data/reports/analytics";
import { PillButton } from "~/ui/buttons/action-buttons";
import { go } from "~/ui/screens";
import { useNotifier } from "~/ui/use-notifier";
import { pageOf } from "./feed-item";
import { text } from "./texts";

/** Follows a suggested page, or leads to its profile when it is blocked. */
export function SuggestionFollowButton({ suggestion }: { suggestion: ProfileResponseSuggestion }) {
  useNotifier(relationChanged);
  const [isBusy, setBusy] = useState(false);
  const page = pageOf(suggestion);
  const pageId = page.pageId ?? "";
  const { isFollowing, isBlocked } = relations.of(page);

  const change = async () => {
    const tooOften = limiter.refuses(suggestion);
    if (tooOften) return showFailure(tooOften);
    sendAnalyticsEvent(currentScreen, "unfollow_user");
    setBusy(true);
    const outcome = await (isFollowing ? relations.unfollow(pageId, true) : relations.follow(pageId, true));
    setBusy(false);
    if (outcome.ok) limiter.count(suggestion);
    else showFailure(outcome);
  };

  if (isBlocked) {
    return (
      <PillButton
        filled
        onClick={() => void go("profile", { pageId, url: page.links.recent, seenIn: { list: "NULL" } })}
      >
        {text("Unblock")}
      </PillButton>
    );
  }
  return (
    <PillButton filled={!isFollowing} busy={isBusy} onClick={() => void change()}>
      {text(isFollowing ? "Unfollow" : "Follow")}
    </PillButton>
  );
}
