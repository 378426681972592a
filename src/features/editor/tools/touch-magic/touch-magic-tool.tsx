import { useRef, useState } from "react";
import { showToast } from "~/core/toast";
import type { Span } from "~/media/composition";
import { CompositionPlayer } from "~/media/composition-player";
import { type AppliedFilter, withEdits } from "~/media/draft-item";
import { filterLayer } from "~/media/item-layers";
import { seenSpan } from "~/media/kept-seconds";
import type { FilterClip } from "~/ui/color-filters/filter-clips";
import { FilterStrip } from "~/ui/color-filters/filter-strip";
import { useHint } from "~/ui/hints/use-hint";
import { useOwn } from "~/ui/hooks/use-notifier";
import { LayerView, placeStyle } from "~/ui/media/layer-view";
import { useSecond } from "~/ui/media/use-second";
import { useLeaveQuestion } from "~/ui/navigation/use-leave-question";
import { CreationFrame } from "../../creation-frame";
import { SecondSlider } from "../../film-strip/second-slider";
import { useSmallPicture } from "../../film-strip/use-small-picture";
import { ItemPreview } from "../../item-preview";
import { text } from "../../texts";
import type { ToolProps } from "../../tool";
import styles from "../tools.module.css";
import { isOver, painted } from "./painted-seconds";
import ownStyles from "./touch-magic.module.css";

interface Held {
  filter: FilterClip;
  from: number;
}

/** Colours some seconds of a video: it plays under a filter for as long as a finger rests on it. */
export function TouchMagicTool({ item, onDone }: ToolProps) {
  const { filters: before } = item.edits;
  const [own] = useState(() => before.filter(({ shownIn }) => shownIn));
  const [filters, setFilters] = useState<readonly AppliedFilter[]>(own);
  useLeaveQuestion(() => filters !== own && filters.length + own.length > 0);
  const [held, setHeld] = useState<Held | null>(null);
  const picture = useSmallPicture(item);
  const player = useOwn(() => new CompositionPlayer());
  const strip = useRef<HTMLDivElement>(null);
  /** The furthest second of the video since a finger came down: at its end it goes back by itself. */
  const reached = useRef(0);
  const [first, last] = seenSpan(item);

  useSecond(player, (second) => {
    reached.current = Math.max(reached.current, second);
  });
  // Whoever has painted some knows how.
  useHint(filters.length > 0 ? undefined : "touchMagic", () => [
    {
      target: strip.current?.querySelectorAll("button")[1] ?? null,
      title: text("Touch magic"),
      text: text("Hold a filter to apply it while the video plays. Tap it to remove it."),
    },
  ]);

  const hold = (filter: FilterClip) => {
    const from = Math.max(first, player.currentTime);
    if (isOver(from, last)) return showToast(text("The video is over here. Go back to add a filter."));
    reached.current = from;
    setHeld({ filter, from });
    player.play();
  };
  const letGo = () => {
    player.pause();
    if (held) setFilters(painted(filters, held.filter, [held.from, reached.current], last));
    setHeld(null);
  };
  const remove = (filter: FilterClip | null) => {
    if (filters.length === 0) return showToast(text("Hold a filter to add it."));
    const gone = filters.filter(({ name }) => !filter || name === filter.name);
    if (gone.length === 0) return;
    // Its seconds may have been cut away meanwhile.
    player.seek(filter ? Math.max(first, gone[0]!.shownIn![0]) : first);
    setFilters(filters.filter((one) => !gone.includes(one)));
  };

  const all = before.filter(({ shownIn }) => !shownIn);
  const live = held ? [{ ...held.filter, shownIn: null }] : [];
  const done = () => {
    if (filters.length === 0 && all.length === before.length)
      return showToast(text("Hold a filter to add it."));
    onDone(filters === own ? undefined : withEdits(item, { filters: [...all, ...filters] }));
  };
  return (
    <CreationFrame title={text("Touch magic")} done={{ name: text("Done"), onClick: done }}>
      <div className={styles.stage}>
        <ItemPreview item={withEdits(item, { filters: [...all, ...filters, ...live] })} player={player} />
      </div>
      <Timeline file={item.source.file} range={[first, last]} player={player} filters={filters} held={held} />
      <div ref={strip} className={styles.strip}>
        <FilterStrip
          picture={picture}
          chosen={filters.map(({ name }) => name)}
          onChoose={remove}
          onHold={hold}
          onLetGo={letGo}
        />
      </div>
    </CreationFrame>
  );
}

interface TimelineProps {
  file: File;
  range: Span;
  player: CompositionPlayer;
  filters: readonly AppliedFilter[];
  held: Held | null;
}

/** Where the video is, and which of its seconds have which colours. */
function Timeline({ file, range, player, filters, held }: TimelineProps) {
  const [first, last] = range;
  const [second, setSecond] = useState(first);
  useSecond(player, setSecond);
  const growing =
    held && second > held.from ? [{ ...held.filter, shownIn: [held.from, second] as const }] : [];
  return (
    <SecondSlider
      label={text("Position")}
      file={file}
      range={range}
      second={second}
      onChange={(second) => player.seek(second)}
    >
      {[...filters, ...growing].map(({ file, shownIn }, index) => {
        const [from, to] = shownIn!;
        const box = {
          x: (from - first) / (last - first),
          y: 0,
          width: (to - from) / (last - first),
          height: 1,
        };
        return (
          <span key={index} className={ownStyles.seconds} style={placeStyle(box)}>
            <LayerView layer={filterLayer(file)} />
          </span>
        );
      })}
    </SecondSlider>
  );
}
