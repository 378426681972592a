import type { LoadedPage } from "~/data/people/relations";
import { session } from "~/data/session/session";
import { PillButton } from "../buttons/action-buttons";
import { useIsSignedIn } from "../hooks/use-is-signed-in";
import { go } from "../navigation/screens";
import { text } from "../texts";
import { useFollow } from "./use-follow";
import { useRelation } from "./use-relation";

interface FollowButtonProps {
  page: LoadedPage;
  /** The feed has suggested the page. */
  fromSuggestion?: boolean;
}

/** The follow button at the end of a page's row. A blocked page is unblocked on its profile; the user's own has none. */
export function FollowButton({ page, fromSuggestion }: FollowButtonProps) {
  useIsSignedIn();
  const { isBlocked } = useRelation(page);
  const follow = useFollow(page, fromSuggestion);
  const pageId = page.pageId ?? "";
  if (pageId === session().userName) return null;
  if (isBlocked) {
    return (
      <PillButton filled onClick={() => void go("profile", { pageId, seenIn: { list: "NULL" } })}>
        {text("Unblock")}
      </PillButton>
    );
  }
  return (
    <PillButton filled={follow.isInviting} busy={follow.isBusy} onClick={follow.change}>
      {follow.name}
    </PillButton>
  );
}
