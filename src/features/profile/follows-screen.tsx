import { useEffect } from "react";
import { PagedList } from "~/core/paged-list";
import { followersOf, followingsOf, type ListedPage } from "~/data/people/follows";
import { followerChanged, relations } from "~/data/people/relations";
import { sendAnalyticsEvent } from "~/data/reports/analytics";
import { session } from "~/data/session/session";
import { useOwn } from "~/ui/hooks/use-notifier";
import { Screen } from "~/ui/navigation/screen";
import type { Screens } from "~/ui/navigation/screens";
import { PeopleList } from "~/ui/people/people-list";
import { TabbedPages } from "~/ui/tabs/tabbed-pages";
import { FollowedTags } from "./followed-tags";
import { FollowerButton } from "./follower-button";
import { text } from "./texts";

/** Who follows a page and whom it follows; on the user's own also its hashtags. */
export function FollowsScreen({ pageId, shows }: Screens["follows"]) {
  const isOwn = pageId === session().userName;
  const followers = { name: text("Followers"), view: <Followers pageId={pageId} isOwn={isOwn} /> };
  const followings = { name: text("Following"), view: <Followings pageId={pageId} isOwn={isOwn} /> };
  const tags = { name: text("Hashtags"), view: <FollowedTags pageId={pageId} /> };
  // Whom a page of another network follows is known there alone.
  const others = pageId.includes("@") ? [followers] : [followers, followings];
  const tabs = isOwn ? [followers, followings, tags] : others;
  return (
    <Screen title={pageId}>
      <TabbedPages
        label={pageId}
        tabs={tabs}
        initialIndex={shows === "followings" && tabs.includes(followings) ? 1 : 0}
      />
    </Screen>
  );
}

interface ListProps {
  pageId: string;
  isOwn: boolean;
}

function Followers({ pageId, isOwn }: ListProps) {
  const list = useOwn(() => new PagedList<ListedPage>(followersOf(pageId)));
  useEffect(() => sendAnalyticsEvent("follower_list"), []);
  useEffect(
    () =>
      followerChanged.listen(({ pageId, isFollower }) => {
        if (!isOwn || isFollower) return;
        // Whoever was blocked stays, to be unblocked.
        list.change((pages) =>
          pages.filter((page) => page.pageId !== pageId || relations.of(page).isBlocked),
        );
      }),
    [list, isOwn],
  );
  return (
    <PeopleList
      list={list}
      action={isOwn ? (page) => <FollowerButton page={page} /> : undefined}
      empty={isOwn ? text("All the people who follow you will appear here.") : undefined}
    />
  );
}

function Followings({ pageId, isOwn }: ListProps) {
  const list = useOwn(() => new PagedList<ListedPage>(followingsOf(pageId)));
  useEffect(() => sendAnalyticsEvent("following_list"), []);
  return (
    <PeopleList
      list={list}
      empty={isOwn ? text("Once you follow someone, you will see them here.") : undefined}
    />
  );
}
