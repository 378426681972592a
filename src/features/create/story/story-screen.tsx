import IconArrowBackUp from "@tabler/icons-react/icons/IconArrowBackUp";
import IconDownload from "@tabler/icons-react/icons/IconDownload";
import IconX from "@tabler/icons-react/icons/IconX";
import { type ReactNode, useEffect, useRef, useState, useSyncExternalStore } from "react";
import { showError } from "~/core/show-error";
import { profilePicture } from "~/data/account/profile-picture";
import { session } from "~/data/session/session";
import { DeleteTarget } from "~/features/editor/canvas/delete-target";
import type { DeleteZone } from "~/features/editor/canvas/delete-zone";
import { useSmallPicture } from "~/features/editor/film-strip/use-small-picture";
import { ItemFrame } from "~/features/editor/item-preview";
import { saveToPhone } from "~/features/editor/save-to-phone";
import { ThingEditor, ThingsLayer } from "~/features/editor/things/things-layer";
import { drawing } from "~/features/editor/tools/drawing/drawing";
import { filters } from "~/features/editor/tools/filters/filters";
import { lettering } from "~/features/editor/tools/lettering/lettering";
import { addSticker } from "~/features/editor/tools/stickers/add-sticker";
import { stickers } from "~/features/editor/tools/stickers/stickers";
import { PageAvatar } from "~/ui/avatars/page-avatar";
import { CornerButton } from "~/ui/buttons/action-buttons";
import { GlassButton } from "~/ui/buttons/glass-button";
import { filterName } from "~/ui/color-filters/filter-name";
import { FilterStrip } from "~/ui/color-filters/filter-strip";
import { confirm } from "~/ui/dialogs/confirm-dialog";
import { useHint } from "~/ui/hints/use-hint";
import { useNotifier } from "~/ui/hooks/use-notifier";
import { back, useBack } from "~/ui/navigation/navigation";
import { SafeArea } from "~/ui/navigation/safe-area";
import { useLeaveQuestion } from "~/ui/navigation/use-leave-question";
import type { CreateFlow } from "../create-flow";
import { text } from "../texts";
import { drawOn } from "./draw-on";
import { FilterSwipe } from "./filter-swipe";
import { publishStory } from "./publish-story";
import type { Story } from "./story";
import styles from "./story.module.css";
import { StoryPicture } from "./story-picture";

interface StoryScreenProps {
  flow: CreateFlow;
  story: Story;
  onPublished: () => void;
}

/** Where a story is made of a photo or video. */
export function StoryScreen({ flow, story, onPublished }: StoryScreenProps) {
  const { things } = story;
  const frame = useRef<HTMLDivElement>(null);
  const [swipe] = useState(() => new FilterSwipe(story));
  const [showsFilters, setShowsFilters] = useState(false);
  useEffect(() => swipe.listen(frame.current!), [swipe]);
  useLeaveQuestion(() => story.isWorthKeeping, text("Discard your story?"));
  const hideFilters = () => setShowsFilters(false);
  useBack(() => {
    hideFilters();
    return showsFilters;
  });
  return (
    <Screen zone={things.items.deleteZone}>
      <SafeArea>
        <div className={styles.body}>
          <div className={styles.stage}>
            {/* biome-ignore lint/a11y/useSemanticElements lint/a11y/useKeyWithClickEvents: It is no part of a form, and Back does the same. */}
            <div
              ref={frame}
              className={styles.frame}
              role="group"
              aria-label={text("Story")}
              onClick={hideFilters}
            >
              <ItemFrame ratio={things.canvas.width / things.canvas.height}>
                <ThingsLayer things={things} under={<StoryPicture story={story} swipe={swipe} />} />
                <FilterName story={story} />
              </ItemFrame>
            </div>
          </div>
          <StoryBar
            story={story}
            showsFilters={showsFilters}
            onFilters={() => setShowsFilters(!showsFilters)}
          />
          <div inert={showsFilters}>
            <Ending flow={flow} story={story} onPublished={onPublished} />
          </div>
          {showsFilters && (
            <div className={styles.strip}>
              <Filters story={story} />
            </div>
          )}
          <DeleteTarget zone={things.items.deleteZone} />
          <ThingEditor things={things} />
        </div>
      </SafeArea>
    </Screen>
  );
}

/** Only this is drawn anew when something on the story begins to move. */
function Screen({ zone, children }: { zone: DeleteZone; children: ReactNode }) {
  const isMoving = useNotifier(zone.isMoving);
  return (
    <div className={styles.screen} data-theme="dark" data-moving={isMoving || undefined}>
      {children}
    </div>
  );
}

interface StoryBarProps {
  story: Story;
  showsFilters: boolean;
  onFilters: () => void;
}

function StoryBar({ story, showsFilters, onFilters }: StoryBarProps) {
  const bar = useRef<HTMLDivElement>(null);
  const save = () => story.forPhone().then(saveToPhone).catch(showError);
  const tools = [
    {
      ...filters,
      onClick: onFilters,
      hint: text("Swipe over your story to color it."),
    },
    {
      ...stickers,
      onClick: () => void addSticker(story.things, "story"),
      hint: text("Put stickers and photos on your story."),
    },
    {
      ...drawing,
      onClick: () => void drawOn(story),
      hint: text("Draw anything you want on your story."),
    },
    {
      ...lettering,
      onClick: () => story.things.write("lettering"),
      hint: text("Write on your story. The arrow beside it saves your story to your phone."),
    },
  ];
  useHint("story", () =>
    tools.map(({ name, hint }, index) => ({
      target: bar.current!.children[index + 1]!,
      title: name(),
      text: hint,
    })),
  );
  return (
    <div ref={bar} className={styles.bar}>
      <GlassButton name={text("Close")} onClick={back}>
        <IconX size={26} />
      </GlassButton>
      {tools.map(({ id, name, icon: Icon, onClick }) => (
        <GlassButton
          key={id}
          name={name()}
          aria-expanded={id === filters.id ? showsFilters : undefined}
          onClick={onClick}
        >
          <Icon size={24} />
        </GlassButton>
      ))}
      <GlassButton name={text("Save to gallery")} onClick={() => void save()}>
        <IconDownload size={24} />
      </GlassButton>
    </div>
  );
}

function Filters({ story }: { story: Story }) {
  const item = useNotifier(story.item);
  const chosen = item.edits.filters.map(({ name }) => name);
  return (
    <FilterStrip
      picture={useSmallPicture(item)}
      chosen={chosen}
      onChoose={(filter) => story.setFilter(filter && chosen.includes(filter.name) ? null : filter)}
    />
  );
}

/** Names a filter for a moment, as soon as it is chosen. */
function FilterName({ story }: { story: Story }) {
  const filter = useNotifier(story.filterChosen);
  const { deliveries } = story.filterChosen;
  return (
    deliveries > 0 && (
      <p key={deliveries} className={styles.filterName} role="status">
        {filter ? filterName(filter.name) : text("Original")}
      </p>
    )
  );
}

function Ending({ flow, story, onPublished }: StoryScreenProps) {
  const isEdited = useSyncExternalStore(story.listen, () => story.isEdited);
  const [isBusy, setIsBusy] = useState(false);
  const reset = async () => {
    if (
      await confirm({ question: text("Remove all that you have put on your story?"), accept: text("Reset") })
    )
      story.reset();
  };
  const publish = async () => {
    setIsBusy(true);
    try {
      if (await publishStory(flow, story)) onPublished();
    } catch (error) {
      showError(error);
    }
    setIsBusy(false);
  };
  return (
    <div className={styles.ending}>
      <CornerButton disabled={!isEdited || isBusy} onClick={() => void reset()}>
        <span className={styles.withBadge}>
          <i className={styles.badge}>
            <IconArrowBackUp size={15} />
          </i>
          {text("Reset")}
        </span>
      </CornerButton>
      <CornerButton filled busy={isBusy} onClick={() => void publish()}>
        <span className={styles.withBadge}>
          <PageAvatar name={session().userName || null} picture={profilePicture.link} radius={13} />
          {text("Publish")}
        </span>
      </CornerButton>
    </div>
  );
}
