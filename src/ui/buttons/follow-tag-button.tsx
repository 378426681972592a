import { useState } from "react";
import { ask } from "~/core/ask";
import { limiter } from "~/core/limiter";
import { showFailure } from "~/core/toast";
import { followedTags } from "~/data/account/interaction-sets";
import type { FollowedTag } from "~/data/hashtags/hashtag";
import { hashtags } from "~/data/hashtags/hashtags";
import { currentScreen, sendAnalyticsEvent } from "~/data/reports/analytics";
import { useIsSignedIn } from "../hooks/use-is-signed-in";
import { useNotifier } from "../hooks/use-notifier";
import { ensureSignedIn } from "../navigation/sign-in-gate";
import { text } from "../texts";
import { PillButton } from "./action-buttons";

/** Follows a hashtag, or leaves it. */
export function FollowTagButton({ tag }: { tag: Pick<FollowedTag, "tagName"> }) {
  useIsSignedIn();
  useNotifier(followedTags.changed);
  const [isBusy, setBusy] = useState(false);
  const tagName = tag.tagName ?? "";
  const isFollowed = hashtags.isFollowed(tagName);
  const change = async () => {
    if (!(await ensureSignedIn())) return;
    const tooOften = limiter.refuses(tag);
    if (tooOften) return showFailure(tooOften);
    sendAnalyticsEvent(currentScreen, isFollowed ? "unfollow_tag" : "follow_tag");
    const outcome = await ask(setBusy, isFollowed ? hashtags.unfollow(tagName) : hashtags.follow(tagName));
    if (outcome.ok) limiter.count(tag);
  };
  return (
    <PillButton filled={!isFollowed} busy={isBusy} onClick={() => void change()}>
      {text(isFollowed ? "Unfollow" : "Follow")}
    </PillButton>
  );
}
