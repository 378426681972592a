import { useState } from "react";
import { clockTime } from "~/core/clock-time";
import { useNotifier } from "../hooks/use-notifier";
import { useSecond } from "../media/use-second";
import { text } from "../texts";
import type { SoundPreview } from "./sound-preview";
import styles from "./sounds.module.css";

interface SeekBarProps {
  preview: SoundPreview;
  /** The sound that it belongs to. */
  id: string | null;
  /** In seconds, as far as it is known before the sound has loaded. */
  length: number;
}

const keySteps: Record<string, number> = { ArrowRight: 1, ArrowUp: 1, ArrowLeft: -1, ArrowDown: -1 };

/** Where a sound stands, and the way to another place in it while it is the chosen one. At its beginning it tells its length. */
export function SeekBar({ preview, id, length: known }: SeekBarProps) {
  const isChosen = useNotifier(preview.state).id === id;
  const [reached, setSecond] = useState(0);
  const element = isChosen ? preview.element : null;
  useSecond(element, setSecond);
  const second = element ? reached : 0;
  // What a browser has recorded may not tell its length.
  const length = element && Number.isFinite(element.duration) ? element.duration : known;
  const seek = (second: number) => {
    element!.currentTime = second;
    // Drawn at the old place, the bar would lead back there.
    setSecond(element!.currentTime);
  };
  return (
    <span className={styles.seekBar}>
      <input
        type="range"
        aria-label={text("Position")}
        aria-valuetext={clockTime(second)}
        disabled={!element}
        min={0}
        max={length || 1}
        step={0.1}
        value={second}
        style={{ "--share": second / (length || 1) } as React.CSSProperties}
        onChange={({ target }) => seek(target.valueAsNumber)}
        onKeyDown={(event) => {
          const step = keySteps[event.key];
          if (!step) return;
          event.preventDefault();
          seek(element!.currentTime + step);
        }}
      />
      <span>{clockTime(second || length)}</span>
    </span>
  );
}
