import { PagedList } from "~/core/paged-list";
import { language } from "~/core/translations";
import { mediaQualityChanged } from "~/data/settings/media-quality";
import { stories } from "~/data/stories/stories";
import type { StoryMetadata } from "~/data/stories/story";
import { storyPicture } from "~/data/stories/story-picture";
import { useNotifier, useOwn } from "~/ui/hooks/use-notifier";
import { RemoteImage } from "~/ui/image/remote-image";
import { ListView } from "~/ui/lists/list-view";
import { VirtualRows } from "~/ui/lists/virtual-rows";
import { Skeleton } from "~/ui/loading/skeleton";
import { Screen } from "~/ui/navigation/screen";
import { go } from "~/ui/navigation/screens";
import { useShownStories } from "~/ui/stories/use-shown-stories";
import styles from "./story-archive.module.css";
import { text } from "./texts";

const columns = 3;

/** The user's own stories that have run out. */
export function StoryArchive() {
  const list = useOwn(() => new PagedList<StoryMetadata>(stories.archived()));
  return (
    <Screen title={text("Story archive")} report="seve_post_screen">
      <ListView
        list={list}
        placeholder={<Placeholder />}
        empty={text("Your stories move here after a day. Only you can see them.")}
      >
        {(archived) => <Stories archived={archived} />}
      </ListView>
    </Screen>
  );
}

function Stories({ archived }: { archived: readonly StoryMetadata[] }) {
  useNotifier(mediaQualityChanged);
  const stories = useShownStories(archived);
  const rows = Array.from({ length: Math.ceil(stories.length / columns) }, (_, row) => row * columns);
  return (
    <VirtualRows rows={rows} keyOf={String}>
      {(start) => (
        <div className={styles.row}>
          {stories.slice(start, start + columns).map((story, place) => (
            <Tile
              key={story.storyId}
              story={story}
              onOpen={() =>
                void go("stories", { groups: stories.map((story) => [story]), index: start + place })
              }
            />
          ))}
        </div>
      )}
    </VirtualRows>
  );
}

function Tile({ story, onOpen }: { story: StoryMetadata; onOpen: () => void }) {
  const made = new Date(story.staticStoryMetadata?.creationTimestamp ?? 0);
  const inWords = (format: Intl.DateTimeFormatOptions) =>
    new Intl.DateTimeFormat(language.value, format).format(made);
  const picture = storyPicture(story);
  return (
    <button type="button" aria-label={inWords({ dateStyle: "long" })} onClick={onOpen}>
      {picture && <RemoteImage url={picture} fit="cover" />}
      <span>
        <b>{inWords({ day: "numeric" })}</b>
        {inWords({ month: "short" })}
      </span>
    </button>
  );
}

const Placeholder = () => (
  <div className={styles.row} role="progressbar" aria-label={text("Loading")}>
    {Array.from({ length: 12 }, (_, index) => (
      <Skeleton key={index} radius={10} />
    ))}
  </div>
);
