import IconHash from "@tabler/icons-react/icons/IconHash";
import { useEffect } from "react";
import { PagedList } from "~/core/paged-list";
import { FollowedTag } from "~/data/hashtags/hashtag";
import { followedTagsOf } from "~/data/people/follows";
import { listInserted } from "~/data/posts/list-insertions";
import { sendAnalyticsEvent } from "~/data/reports/analytics";
import { FollowTagButton } from "~/ui/buttons/follow-tag-button";
import { RowList } from "~/ui/lists/list-view";
import { go } from "~/ui/screens";
import { useOwn } from "~/ui/use-notifier";
import styles from "./profile.module.css";

/** The hashtags that the user follows. One that was left stays until the list is loaded anew. */
export function FollowedTags({ pageId }: { pageId: string }) {
  const list = useOwn(() => new PagedList<FollowedTag>(followedTagsOf(pageId)));
  useEffect(() => sendAnalyticsEvent("follow_tag"), []);
  useEffect(
    () =>
      listInserted.listen((inserted) => {
        if (inserted?.type !== "followedTag") return;
        const { tagName } = inserted;
        list.change((tags) =>
          tags.some((tag) => tag.tagName === tagName) ? tags : [FollowedTag.create({ tagName }), ...tags],
        );
      }),
    [list],
  );
  return <RowList list={list} row={(tag) => <TagRow tag={tag} />} />;
}

function TagRow({ tag }: { tag: FollowedTag }) {
  const tagName = (tag.tagName ?? "").replace("#", "");
  return (
    <div className={styles.tag}>
      <button
        type="button"
        onClick={() => void go("hashtag", { tagName, url: tag.links.recent, seenIn: { list: "PROFILE" } })}
      >
        <span>
          <IconHash size={24} />
        </span>
        <b>{tagName}</b>
      </button>
      <FollowTagButton tag={tag} />
    </div>
  );
}
