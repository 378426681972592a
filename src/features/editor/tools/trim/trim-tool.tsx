import { useState } from "react";
import { isTooLong, longestVideo } from "~/features/editor/longest-video";
import type { Span } from "~/media/composition";
import { CompositionPlayer } from "~/media/composition-player";
import { withEdits } from "~/media/draft-item";
import { keptSpan } from "~/media/kept-seconds";
import { SpanSlider } from "~/ui/controls/span-slider/span-slider";
import { useOwn } from "~/ui/hooks/use-notifier";
import { useLeaveQuestion } from "~/ui/navigation/use-leave-question";
import { CreationFrame } from "../../creation-frame";
import { FilmStrip } from "../../film-strip/film-strip";
import { ItemPreview } from "../../item-preview";
import { text } from "../../texts";
import type { ToolProps } from "../../tool";
import styles from "../tools.module.css";
import { pieces } from "./pieces";

/** What the pieces of a part hold together. */
const covered = (part: Span): Span => [part[0], pieces(part).at(-1)![1]];

/** Chooses the part of a video that stays. More than a minute of it becomes several videos, where there is room. */
export function TrimTool({ item, room, onDone }: ToolProps) {
  const { file, seconds } = item.source;
  const [first, last] = keptSpan(item);
  const length = last - first;
  const longest = Math.max(room * longestVideo, isTooLong(length) ? 0 : length);
  const [start] = useState<Span>(() => covered([first, Math.min(last, first + longest)]));
  const [part, setPart] = useState(start);
  useLeaveQuestion(() => part[0] !== start[0] || part[1] !== start[1]);
  const player = useOwn(() => new CompositionPlayer());
  const parts = pieces(part);

  const changed = () => {
    if (parts.length === 1 && part[0] === first && part[1] === last) return;
    return parts.map((part, index) => ({
      ...withEdits(item, { part }),
      id: index === 0 ? item.id : crypto.randomUUID(),
    }));
  };
  const playFromStart = (part: Span) => {
    setPart(covered(part));
    player.seek(part[0]);
    player.play();
  };
  return (
    <CreationFrame title={text("Trim")} done={{ name: text("Done"), onClick: () => onDone(changed()) }}>
      <div className={styles.stage}>
        <ItemPreview item={withEdits(item, { part })} player={player} />
      </div>
      <p className={styles.message} role="status">
        {parts.length > 1
          ? text("This will be split into {count} videos of up to a minute each.", { count: parts.length })
          : seconds! > longest && text("A video can be up to a minute long.")}
      </p>
      <div className={styles.controls}>
        <SpanSlider
          range={[0, seconds!]}
          shortest={1}
          longest={longest}
          value={part}
          clock={player}
          onChange={(value, second) => {
            setPart(value);
            player.pause();
            player.seek(second);
          }}
          onLetGo={playFromStart}
        >
          <FilmStrip file={file} range={[0, seconds!]} />
        </SpanSlider>
      </div>
    </CreationFrame>
  );
}
