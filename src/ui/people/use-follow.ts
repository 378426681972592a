import { useState } from "react";
import { ask } from "~/core/ask";
import { limiter } from "~/core/limiter";
import { showFailure } from "~/core/toast";
import { type LoadedPage, relations } from "~/data/people/relations";
import { currentScreen, sendAnalyticsEvent } from "~/data/reports/analytics";
import { session } from "~/data/session/session";
import { ensureSignedIn } from "../navigation/sign-in-gate";
import { text } from "../texts";
import { useRelation } from "./use-relation";

/**
 * What every follow button says, and what a tap on it does. `fromSuggestion` tells that the page was suggested, `screen`
 * where it is reported, if not on the screen that was reported last.
 */
export function useFollow(page: LoadedPage, fromSuggestion = false, screen?: string) {
  const { isFollowing, isRequested } = useRelation(page);
  const [isBusy, setBusy] = useState(false);
  const pageId = page.pageId ?? "";

  const act = async () => {
    if (isRequested) return relations.removeFollowRequest(pageId);
    sendAnalyticsEvent(screen ?? currentScreen, isFollowing ? "unfollow_user" : "follow_user");
    const outcome = await (isFollowing
      ? relations.unfollow(pageId, fromSuggestion)
      : relations.follow(pageId, fromSuggestion));
    // A request that waits for the page's answer is no change yet.
    if (outcome.ok && outcome.value !== "requested") limiter.count(page);
    return outcome;
  };

  const change = async () => {
    if (!isFollowing && !isRequested && !(await ensureSignedIn())) return;
    // A guest may have signed in as this very page.
    if (pageId === session().userName) return;
    const tooOften = isRequested ? null : limiter.refuses(page);
    if (tooOften) return showFailure(tooOften);
    await ask(setBusy, act());
  };

  return {
    name: text(isFollowing ? "Unfollow" : isRequested ? "Cancel request" : "Follow"),
    /** What the app would like to be tapped. */
    isInviting: !isFollowing && !isRequested,
    isBusy,
    change: () => void change(),
  };
}
