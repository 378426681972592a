import { PagedList } from "~/core/paged-list";
import { firstOrder } from "~/data/client/first-order";
import type { TrendingTag } from "~/data/hashtags/hashtag";
import { hashtags } from "~/data/hashtags/hashtags";
import { track } from "~/data/reports/tracking";
import { FollowTagButton } from "~/ui/buttons/follow-tag-button";
import { useOwn } from "~/ui/hooks/use-notifier";
import { RowList } from "~/ui/lists/list-view";
import { useSeen } from "~/ui/lists/use-seen";
import { Screen } from "~/ui/navigation/screen";
import { go } from "~/ui/navigation/screens";
import { PostStrip, PostStripRows } from "~/ui/posts/post-strip";
import styles from "./hashtags.module.css";
import { text } from "./texts";

/** What people write about: hashtags, each with some of its posts. */
export function TrendingHashtagsScreen() {
  const list = useOwn(() => new PagedList<TrendingTag>(hashtags.trending()));
  return (
    <Screen title={text("Trending hashtags")} report="trending_hashtag_screen">
      <RowList list={list} placeholder={<PostStripRows />} row={(tag) => <Row tag={tag} />} />
    </Screen>
  );
}

function Row({ tag }: { tag: TrendingTag }) {
  const name = tag.tagName ?? "";
  const row = useSeen<HTMLDivElement>(() =>
    track({ action: "TAG_PREVIEW", seenIn: { list: "FAB" }, object: name, type: "TRENDING_TAG" }),
  );
  const open = () =>
    void go("hashtag", {
      tagName: name.replace("#", ""),
      seenIn: { list: "TRENDING_TAG" },
      opensOn: firstOrder("trendingHashtag"),
    });
  return (
    <div ref={row} className={styles.trending}>
      <button type="button" onClick={open}>
        <b dir="auto">{name}</b>
        <PostStrip posts={tag.contentMetadataResources?.content ?? []} />
      </button>
      <FollowTagButton tag={tag} />
    </div>
  );
}
