import { useState } from "react";
import { localDigits } from "~/core/translations";
import type { ViewByUser } from "~/data/posts/insight";
import { text } from "../texts";
import styles from "./pie-chart.module.css";

const hole = 60;
const normal = { width: 35, fontSize: 16 };
const touched = { width: 45, fontSize: 25 };
const radius = hole + touched.width;
/** Browsers measure a ring as a little longer than it is: without it a dark line stands where the last part ends. */
const overlap = 0.002;

/** How many of a post's viewers were members, and how many guests. A touched part grows. */
export function PieChart({ viewByUser }: { viewByUser: ViewByUser }) {
  const [touchedIndex, setTouchedIndex] = useState(-1);
  const total = viewByUser.loggedIn + viewByUser.unknown || 1;
  const parts = [
    { name: text("Members"), value: viewByUser.loggedIn, from: 0, color: "var(--primary)" },
    {
      name: text("Guests"),
      value: viewByUser.unknown,
      from: viewByUser.loggedIn / total,
      color: "#fc9032",
    },
  ];
  const described = parts.map(({ name, value }) => `${name}: ${localDigits(value)}`).join(", ");
  return (
    <figure className={styles.chart}>
      <svg viewBox={`${-radius} ${-radius} ${2 * radius} ${2 * radius}`} role="img" aria-label={described}>
        {parts.map(({ name, value, from, color }, index) => {
          const { width, fontSize } = index === touchedIndex ? touched : normal;
          const share = value / total;
          const middle = 2 * Math.PI * (from + share / 2);
          const away = hole + width / 2;
          return (
            <g
              key={name}
              onPointerDown={() => setTouchedIndex(index)}
              onPointerEnter={() => setTouchedIndex(index)}
              onPointerUp={() => setTouchedIndex(-1)}
              onPointerLeave={() => setTouchedIndex(-1)}
            >
              <circle
                r={away}
                pathLength={1}
                stroke={color}
                strokeWidth={width}
                strokeDasharray={`${share && share + overlap} 1`}
                strokeDashoffset={-from}
              />
              <text x={away * Math.cos(middle)} y={away * Math.sin(middle)} fontSize={fontSize}>
                {localDigits(value)}
              </text>
            </g>
          );
        })}
      </svg>
      <figcaption>
        {parts.map(({ name, color }) => (
          <span key={name}>
            <i style={{ background: color }} />
            {name}
          </span>
        ))}
      </figcaption>
    </figure>
  );
}
