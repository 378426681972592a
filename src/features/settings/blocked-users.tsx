import { useEffect, useState } from "react";
import { PagedList } from "~/core/paged-list";
import type { Page } from "~/data/people/page";
import { blockedPages } from "~/data/people/page-lists";
import { relationChanged, relations } from "~/data/people/relations";
import { currentScreen, sendAnalyticsEvent } from "~/data/reports/analytics";
import { PillButton } from "~/ui/buttons/action-buttons";
import { useNotifier, useOwn } from "~/ui/hooks/use-notifier";
import { Screen } from "~/ui/navigation/screen";
import { PageBlock } from "~/ui/people/page-block";
import { PeopleList } from "~/ui/people/people-list";
import { useRelation } from "~/ui/people/use-relation";
import { text } from "./texts";

/** The pages that the user has blocked. One that is unblocked stays until the list is loaded anew. */
export function BlockedUsers() {
  const list = useOwn(() => new PagedList<Page>(blockedPages()));
  useEffect(
    () =>
      relationChanged.listen((pageId) => {
        const isListed = list.state.value.items.some((page) => page.pageId === pageId);
        const { isBlocked } = relations.of({ pageId, hasBlockedByUser: false });
        if (isBlocked && !isListed && !list.state.value.busy) void list.refresh();
      }),
    [list],
  );
  return (
    <Screen title={text("Blocked users")}>
      <PeopleList
        list={list}
        action={(page) => <BlockButton page={page} />}
        empty={text("You haven’t blocked anybody.")}
      />
    </Screen>
  );
}

function BlockButton({ page }: { page: Page }) {
  const [block] = useState(() => new PageBlock(page));
  const isBusy = useNotifier(block.isBusy);
  const { isBlocked } = useRelation(page);
  const change = () => {
    if (!block.isOpen()) return;
    if (isBlocked) sendAnalyticsEvent(currentScreen, "unfollow_user");
    void block.set(!isBlocked);
  };
  return (
    <PillButton filled={!isBlocked} busy={isBusy} onClick={change}>
      {text(isBlocked ? "Unblock" : "Block")}
    </PillButton>
  );
}
