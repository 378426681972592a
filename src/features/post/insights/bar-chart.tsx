import { useState } from "react";
import { isPersian, localDigits } from "~/core/translations";
import type { ViewByContext } from "~/data/posts/insight";
import { text } from "../texts";
import styles from "./insights.module.css";
import { valueAxis } from "./value-axis";

const places = [
  ["explore", "Explore", "Visits from Explore and For you: {count}"],
  ["wall", "Home", "Visits from the home feed: {count}"],
  ["tag", "Hashtag", "Visits from hashtags: {count}"],
  ["similar", "Similar", "Visits from similar posts: {count}"],
  ["musicTag", "Music", "Visits from music: {count}"],
  ["other", "Other", "Other visits: {count}"],
] as const;

/** From where in the app a post was seen. A touched bar tells its number. */
export function BarChart({ viewByContext }: { viewByContext: ViewByContext }) {
  const [touched, setTouched] = useState<string | null>(null);
  const { step, top } = valueAxis(Math.max(...places.map(([place]) => viewByContext[place])));
  const lines = Array.from({ length: Math.floor(top / step) + 1 }, (_, index) => index * step);
  return (
    <div className={styles.chart}>
      {lines.map((value) => (
        <div key={value} className={styles.line} style={{ bottom: `${(value / top) * 100}%` }}>
          {localDigits(value)}
        </div>
      ))}
      {places.map(([place, label, visits]) => {
        const value = viewByContext[place];
        const described = text(visits, { count: value });
        return (
          <button
            key={place}
            type="button"
            className={styles.bar}
            aria-label={described}
            onPointerEnter={() => setTouched(place)}
            onPointerLeave={() => setTouched(null)}
            onFocus={() => setTouched(place)}
            onBlur={() => setTouched(null)}
          >
            <i style={{ height: `${(value / top) * 100}%` }} />
            {touched === place && <em dir={isPersian() ? "rtl" : "ltr"}>{described}</em>}
            <span data-selected={touched === place || undefined}>{text(label)}</span>
          </button>
        );
      })}
    </div>
  );
}
