import { useState } from "react";
import { ask } from "~/core/ask";
import type { ReceivedRequest } from "~/data/people/follows";
import { PillButton } from "~/ui/buttons/action-buttons";
import { useOwn } from "~/ui/hooks/use-notifier";
import { Screen } from "~/ui/navigation/screen";
import { FollowButton } from "~/ui/people/follow-button";
import { PeopleList } from "~/ui/people/people-list";
import styles from "./activity.module.css";
import { FollowRequests } from "./follow-requests";
import { text } from "./texts";

/** Who asks to follow the user's private page. */
export function FollowRequestsScreen() {
  const requests = useOwn(() => new FollowRequests());
  return (
    <Screen title={text("Follow requests")} report="activity_screen">
      <PeopleList
        list={requests.list}
        seenIn={{ list: "NULL" }}
        action={(request) => <Answer request={request} requests={requests} />}
      />
    </Screen>
  );
}

/** Whoever was let in can be followed back. */
function Answer({ request, requests }: { request: ReceivedRequest; requests: FollowRequests }) {
  const [busy, setBusy] = useState<"accept" | "reject" | null>(null);
  const pageId = request.pageId ?? "";
  if (request.accepted) return <FollowButton page={request} />;

  const answer = async (how: "accept" | "reject") => {
    if (busy) return;
    await ask((isBusy) => setBusy(isBusy ? how : null), requests[how](pageId));
  };
  return (
    <div className={styles.answers}>
      <PillButton filled busy={busy === "accept"} onClick={() => void answer("accept")}>
        {text("Accept")}
      </PillButton>
      <PillButton busy={busy === "reject"} onClick={() => void answer("reject")}>
        {text("Decline")}
      </PillButton>
    </div>
  );
}
