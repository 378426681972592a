import { text } from "../first-texts";
import styles from "./loading.module.css";

const dots = Array.from({ length: 12 }, (_, index) => {
  const angle = (index * Math.PI) / 6;
  // The opacity is what shows where the user wants no motion.
  return {
    x: 50 + 40 * Math.sin(angle),
    y: 50 - 40 * Math.cos(angle),
    delay: index * 100 - 1200,
    opacity: (index + 1) / 12,
  };
});

/** Dots that light up in a circle: something is loading, nobody knows for how long. */
export function Spinner({ size = 50 }: { size?: number }) {
  return (
    <svg
      className={styles.spinner}
      width={size}
      height={size}
      viewBox="0 0 100 100"
      role="progressbar"
      aria-label={text("Loading")}
    >
      {dots.map(({ x, y, delay, opacity }) => (
        <circle key={delay} cx={x} cy={y} r={8} style={{ animationDelay: `${delay}ms`, opacity }} />
      ))}
    </svg>
  );
}
