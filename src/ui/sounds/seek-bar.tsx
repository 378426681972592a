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
  /** In seconds. */
  length: number;
}

/** Where a sound stands, and the way to another place in it while it is the chosen one. At its beginning it tells its length. */
export function SeekBar({ preview, id, length }: SeekBarProps) {
  const isChosen = useNotifier(preview.state).id === id;
  const [known, setSecond] = useState(0);
  const element = isChosen ? preview.element : null;
  useSecond(element, setSecond);
  const second = element ? known : 0;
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
        onChange={({ target }) => {
          element!.currentTime = target.valueAsNumber;
        }}
      />
      <span>{clockTime(second || length)}</span>
    </span>
  );
}
