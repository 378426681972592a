import IconHash from "@tabler/icons-react/icons/IconHash";
import { useEffect } from "react";
import type { TagStatics } from "~/data/hashtags/hashtag";
import { hashtags } from "~/data/hashtags/hashtags";
import type { Post } from "~/data/posts/post";
import type { SeenIn } from "~/data/posts/seen-in";
import { SubjectPosts } from "~/data/posts/subject-posts";
import { track } from "~/data/reports/tracking";
import { FollowTagButton } from "~/ui/buttons/follow-tag-button";
import { useNotifier, useOwn } from "~/ui/hooks/use-notifier";
import { Skeleton } from "~/ui/loading/skeleton";
import { Screen } from "~/ui/navigation/screen";
import type { Screens } from "~/ui/navigation/screens";
import { TilePicture } from "~/ui/posts/post-tile";
import { SubjectTabs } from "~/ui/posts/subject-tabs";
import { postCount } from "~/ui/text/count-texts";
import styles from "./hashtags.module.css";
import { text } from "./texts";

/** The posts with a hashtag, which can be followed. */
export function HashtagScreen({ tagName, seenIn, postId = "", opensOn = "latest" }: Screens["hashtag"]) {
  const posts = useOwn(
    () =>
      new SubjectPosts(
        (order) => hashtags.load(tagName, order),
        ({ tag }) => tag,
      ),
  );
  const tag = useNotifier(posts.subject);
  const { items, failure } = useNotifier(posts.lists[opensOn].state);
  const name = `#${tagName}`;

  const wasFound = seenIn.list === "SEARCH_TAG";
  useEffect(() => {
    const origin: SeenIn = { list: seenIn.list, about: wasFound ? seenIn.about : postId };
    track({ action: "TAG_VIEW", seenIn: origin, object: name, type: "FEED" });
  }, [seenIn, wasFound, postId, name]);

  return (
    <Screen title={name} report="hashtag_screen">
      <SubjectTabs
        label={name}
        posts={posts}
        opensOn={opensOn}
        header={(tag || !failure) && <Header tag={tag} picture={items[0]} />}
        tabs={[
          { order: "week", name: text("Top this week"), seenIn: { list: "TAG_WEEK", about: name } },
          { order: "latest", name: text("Recent"), seenIn: { list: "TAG_RECENT", about: name } },
        ]}
        onSeen={(object, tab) =>
          track({
            action: "POST_PREVIEW",
            seenIn: { list: seenIn.list, about: wasFound ? seenIn.about : null },
            object,
            objectMeta: name,
            type: tab.seenIn.list,
          })
        }
      />
    </Screen>
  );
}

const Header = ({ tag, picture }: { tag: TagStatics | null; picture?: Post }) => (
  <div className={styles.header}>
    <span className={styles.picture}>
      {picture ? <TilePicture post={picture} /> : <IconHash size={40} />}
    </span>
    <div>
      {tag ? <span>{postCount(tag.tagPostsCount ?? 0)}</span> : <Skeleton width={80} height={20} />}
      {tag && <FollowTagButton tag={tag} />}
    </div>
  </div>
);
