import { useEffect } from "react";
import { PagedList } from "~/core/paged-list";
import { FollowedTag } from "~/data/hashtags/hashtag";
import { followedTagsOf } from "~/data/people/follows";
import { sendAnalyticsEvent } from "~/data/reports/analytics";
import { FollowTagButton } from "~/ui/buttons/follow-tag-button";
import { useOwn } from "~/ui/hooks/use-notifier";
import { RowList } from "~/ui/lists/list-view";
import { TagRow } from "~/ui/lists/tag-row";
import { useInserted } from "~/ui/lists/use-inserted";

/** The hashtags that the user follows. One that was left stays until the list is loaded anew. */
export function FollowedTags({ pageId }: { pageId: string }) {
  const list = useOwn(() => new PagedList<FollowedTag>(followedTagsOf(pageId)));
  useEffect(() => sendAnalyticsEvent("follow_tag"), []);
  useInserted(list, (inserted) => inserted.type === "followedTag" && FollowedTag.create(inserted));
  return (
    <RowList
      list={list}
      row={(tag) => (
        <TagRow tag={tag} seenIn={{ list: "PROFILE" }}>
          <FollowTagButton tag={tag} />
        </TagRow>
      )}
    />
  );
}
