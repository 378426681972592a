import IconUserPlus from "@tabler/icons-react/icons/IconUserPlus";
import { useEffect } from "react";
import { PagedList } from "~/core/paged-list";
import { isPublicProfile } from "~/data/account/account-values";
import { clearNotifications, newNotification, notificationDot } from "~/data/notifications/notifications";
import type { DataNotification } from "~/data/notifications/push-notification";
import { activities } from "~/data/people/activity";
import { box } from "~/data/session/session";
import { useNotifier, useOwn } from "~/ui/hooks/use-notifier";
import { RowList } from "~/ui/lists/list-view";
import { useIsInView } from "~/ui/navigation/navigation";
import { Screen } from "~/ui/navigation/screen";
import { go } from "~/ui/navigation/screens";
import styles from "./activity.module.css";
import { ActivityRow } from "./activity-row";
import { text } from "./texts";

/** What others did about the user, and for a private page who asks to follow it. */
export function ActivityScreen() {
  const list = useOwn(() => new PagedList<DataNotification>(activities()));
  const isInView = useIsInView();
  const { hasNewNotification } = useNotifier(notificationDot);
  // Whoever sees the list has no more need of the notifications, the dot and the count, nor when more comes.
  useEffect(() => {
    if (isInView) void clearNotifications();
  }, [isInView, hasNewNotification]);
  useEffect(
    () => notificationDot.listen(({ hasNewNotification }) => hasNewNotification && takeNews(list)),
    [list],
  );
  return (
    <Screen title={text("Activity")} report="activity_screen">
      <RowList
        list={list}
        header={!box().get(isPublicProfile) && <FollowRequestsEntry />}
        empty={text("Likes, comments and new followers will appear here.")}
        row={(activity, index) => <ActivityRow activity={activity} index={index} />}
      />
    </Screen>
  );
}

/** What a push tells stands at the top at once. It counts as seen when the list is in view. */
function takeNews(list: PagedList<DataNotification>): void {
  const { value: news } = newNotification;
  if (news && news.type !== "GLOBAL_MESSAGE") list.add(news);
}

const FollowRequestsEntry = () => (
  <button type="button" className={styles.requests} onClick={() => void go("followRequests", {})}>
    <span>
      <IconUserPlus size={26} />
    </span>
    <div>
      <b>{text("Follow requests")}</b>
      <p>{text("Accept or decline requests")}</p>
    </div>
  </button>
);
