import { useState } from "react";
import { isPersian, localDigits, text } from "~/core/translations";
import type { ViewByContext } from "~/data/models/insight";
import styles from "./insights.module.css";
import { valueAxis } from "./value-axis";

const places = [
  ["explore", "Explore", "Visited From Explore and ForYou"],
  ["wall", "Wall", "Visited From Home"],
  ["tag", "Tag", "Visited From hashtag"],
  ["similar", "Similar", "Visited From Similar"],
  ["musicTag", "Music Tag", "Visited From Music Tag"],
  ["other", "Other", "Visited From other"],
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
          {value}
        </div>
      ))}
      {places.map(([place, label, described]) => {
        const value = viewByContext[place];
        return (
          <button
            key={place}
            type="button"
            className={styles.bar}
            aria-label={`${localDigits(value)} ${text(described)}`}
            onPointerEnter={() => setTouched(place)}
            onPointerLeave={() => setTouched(null)}
            onFocus={() => setTouched(place)}
            onBlur={() => setTouched(null)}
          >
            <i style={{ height: `${(value / top) * 100}%` }} />
            {touched === place && (
              <em dir={isPersian() ? "rtl" : "ltr"}>
                {localDigits(value)} {text(described)}
              </em>
            )}
            <span data-selected={touched === place || undefined}>{text(label)}</span>
          </button>
        );
      })}
    </div>
  );
}
