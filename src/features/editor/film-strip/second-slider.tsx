import type { ReactNode } from "react";
import { clockTime } from "~/core/clock-time";
import type { Span } from "~/media/composition";
import { FilmStrip } from "./film-strip";
import styles from "./film-strip.module.css";

interface SecondSliderProps {
  label: string;
  file: File;
  range: Span;
  /** Counted as in the file; shown as in what a trim has left of it. */
  second: number;
  onChange: (second: number) => void;
  /** Lies over the strip. */
  children?: ReactNode;
}

/** A video that begins to play may stand a little before the second it was sent to. */
const timeWithin = ([first]: Span, second: number) => clockTime(Math.max(0, second - first), "tenths");

/** Finds a second of a video on a strip of what it shows. */
export const SecondSlider = ({ label, file, range, second, onChange, children }: SecondSliderProps) => (
  <div className={styles.slider}>
    <div className={styles.film}>
      <FilmStrip file={file} range={range} />
      {children}
      <span className={styles.time} aria-hidden>
        {timeWithin(range, second)}
      </span>
    </div>
    <input
      type="range"
      aria-label={label}
      aria-valuetext={timeWithin(range, second)}
      min={range[0]}
      max={range[1]}
      step="any"
      value={second}
      onChange={({ target }) => onChange(target.valueAsNumber)}
    />
  </div>
);
