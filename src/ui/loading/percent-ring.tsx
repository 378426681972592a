import type { ReactNode } from "react";
import { text } from "../texts";
import styles from "./loading.module.css";

interface PercentRingProps {
  /** From 0 to 1; what lies above counts as full. */
  value: number;
  size: number;
  lineWidth: number;
  track?: string;
  children?: ReactNode;
}

/** A ring that fills clockwise, with something in its middle. */
export function PercentRing({
  value,
  size,
  lineWidth,
  track = "rgb(0 0 0 / 26%)",
  children,
}: PercentRingProps) {
  const radius = (size - lineWidth) / 2;
  const length = 2 * Math.PI * radius;
  const shown = Math.min(1, Math.max(0, value));
  const circle = { cx: size / 2, cy: size / 2, r: radius, strokeWidth: lineWidth };
  return (
    <div
      className={styles.ring}
      style={{ width: size, height: size }}
      role="progressbar"
      aria-label={text("Loading")}
      aria-valuemin={0}
      aria-valuemax={100}
      aria-valuenow={Math.floor(shown * 100)}
    >
      <svg width={size} height={size} aria-hidden="true">
        <circle {...circle} stroke={track} />
        {shown > 0 && (
          <circle
            {...circle}
            className={styles.arc}
            strokeDasharray={length}
            strokeDashoffset={length * (1 - shown)}
          />
        )}
      </svg>
      {children}
    </div>
  );
}
