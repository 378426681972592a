import { useState } from "react";
import { clockTime } from "~/core/clock-time";
import { useNotifier } from "../hooks/use-notifier";
import { useSecond } from "../media/use-second";
import { text } from "../texts";
import type { SoundPreview } from "./sound-preview";
import styles from "./sounds.module.css";

/** Where the sound stands, and the way to another place in it. */
export function SeekBar({ preview, length }: { preview: SoundPreview; length: number }) {
  useNotifier(preview.state);
  const [known, setSecond] = useState(0);
  const { element } = preview;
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
      <span>{clockTime(second)}</span>
    </span>
  );
}
