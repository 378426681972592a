import IconChevronLeft from "@tabler/icons-react/icons/IconChevronLeft";
import IconChevronRight from "@tabler/icons-react/icons/IconChevronRight";
import IconRefresh from "@tabler/icons-react/icons/IconRefresh";
import { useEffect, useState } from "react";
import { relativeTime } from "~/core/relative-time";
import { onTheirWay } from "~/data/outbox/on-their-way";
import type { Page } from "~/data/people/page";
import { relationChanged } from "~/data/people/relations";
import { seenPages } from "~/data/stories/seen-pages";
import { storyChanged } from "~/data/stories/stories";
import type { StoryMetadata } from "~/data/stories/story";
import type { Upload } from "~/data/uploads/uploads";
import { loadPicture } from "~/media/load-picture";
import { PageAvatar } from "~/ui/avatars/page-avatar";
import { IconButton } from "~/ui/buttons/icon-button";
import { useNotifier, useOwn } from "~/ui/hooks/use-notifier";
import { Spinner } from "~/ui/loading/spinner";
import { go, loadAhead } from "~/ui/navigation/screens";
import { shownStories } from "~/ui/stories/use-shown-stories";
import { UploadingStoryProgress } from "../uploads/uploading-story-progress";
import { mediaOf } from "./media-of";
import styles from "./story-strip.module.css";
import { StoryWall } from "./story-wall";
import { text } from "./texts";

/** What posts show at their top moves below the strip. */
function makeRoom({ parentElement: posts }: HTMLElement): () => void {
  posts!.style.setProperty("--strip", "108px");
  return () => posts!.style.removeProperty("--strip");
}

/** Whose stories are up, with a ring that tells whether there is something new. `round` counts how often the feed began anew. */
export function StoryStrip({ round }: { round: number }) {
  const wall = useOwn(() => new StoryWall());
  const { value: pages, isBusy, failure } = useNotifier(wall.loading.state);
  /** From then on the row stays, with its button to try again, until the stories have come. */
  const [hasFailed, setHasFailed] = useState(false);
  if (failure && !hasFailed) setHasFailed(true);
  const isMissed = hasFailed && !pages;
  useNotifier(storyChanged);
  useNotifier(relationChanged);
  const groups = (pages ?? []).map(shownStories).filter(({ length }) => length > 0);
  const uploads = useNotifier(onTheirWay).filter(({ kind }) => kind.name === "story") as Upload[];
  const [isOpen, setOpen] = useState(true);
  const isUploading = uploads.length > 0;

  const [firstRound] = useState(round);
  useEffect(() => {
    if (round !== firstRound) void wall.loading.refresh();
  }, [wall, round, firstRound]);
  useEffect(() => {
    if (isUploading) setOpen(true);
  }, [isUploading]);

  useEffect(() => {
    if (pages) void prepare(pages);
  }, [pages]);

  const open = async (index: number) => {
    const viewer = await go("stories", { groups, index });
    await viewer?.closed;
    wall.sort();
  };

  if (!isMissed && !isUploading && groups.length === 0) return null;
  return (
    <section ref={isOpen ? makeRoom : undefined} className={styles.bar} aria-label={text("Stories")}>
      <IconButton name={text(isOpen ? "Hide stories" : "Show stories")} onClick={() => setOpen(!isOpen)}>
        {isOpen ? <IconChevronLeft size={24} /> : <IconChevronRight size={24} />}
      </IconButton>
      {isOpen && (
        <ul>
          {uploads.map((upload) => (
            <UploadingStory key={upload.id} upload={upload} />
          ))}
          {groups.map(([story], index) => {
            const page = story!.staticStoryMetadata?.page;
            return page && <Teller key={page.pageId} page={page} onOpen={() => void open(index)} />;
          })}
          {isMissed && (
            <li>
              <IconButton name={text("Try again")} onClick={() => isBusy || void wall.loading.refresh()}>
                {isBusy ? <Spinner size={26} /> : <IconRefresh size={26} />}
              </IconButton>
            </li>
          )}
        </ul>
      )}
    </section>
  );
}

const mostAhead = 3;

/** Most users tap one of the first: what they see next is there by then. */
async function prepare(pages: readonly (readonly StoryMetadata[])[]): Promise<void> {
  await loadAhead("stories");
  // The words for it take a while the first time.
  relativeTime(0);
  for (const [first] of pages.slice(0, mostAhead)) await loadPicture(mediaOf(first).picture);
}

function UploadingStory({ upload }: { upload: Upload }) {
  const state = useNotifier(upload.state);
  return (
    "progress" in state && (
      <li>
        <UploadingStoryProgress progress={state.progress} />
      </li>
    )
  );
}

/** Somebody who has told something today. */
function Teller({ page, onOpen }: { page: Page; onOpen: () => void }) {
  const { pageId, links } = page;
  const isSeen = useNotifier(seenPages).has(pageId ?? "");
  return (
    <li>
      <button type="button" onClick={onOpen}>
        <span
          className={styles.ring}
          data-seen={isSeen}
          role="img"
          aria-label={text(isSeen ? "Seen" : "New")}
        >
          <PageAvatar name={pageId} picture={links.profilePicture} radius={28} />
        </span>
        <span>{pageId}</span>
      </button>
    </li>
  );
}
