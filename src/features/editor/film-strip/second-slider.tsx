import type { ReactNode } from "react";
import { clockTime } from "~/core/clock-time";
import type { Span } from "~/media/composition";
import { FilmStrip } from "./film-strip";
import styles from "./film-strip.module.css";

interface SecondSliderProps {
  label: string;
  file: File;
  range: Span;
  second: number;
  onChange: (second: number) => void;
  /** Lies over the strip. */
  children?: ReactNode;
}

/** Finds a second of a video on a strip of what it shows. */
export const SecondSlider = ({ label, file, range, second, onChange, children }: SecondSliderProps) => (
  <div className={styles.slider}>
    <div className={styles.film}>
      <FilmStrip file={file} range={range} />
      {children}
      <span className={styles.time} aria-hidden>
        {clockTime(second, "tenths")}
      </span>
    </div>
    <input
      type="range"
      aria-label={label}
      aria-valuetext={clockTime(second, "tenths")}
      min={range[0]}
      max={range[1]}
      step="any"
      value={second}
      onChange={({ target }) => onChange(target.valueAsNumber)}
    />
  </div>
);
