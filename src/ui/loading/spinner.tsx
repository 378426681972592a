import { useEffect, useState } from "react";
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

interface SpinnerProps {
  size?: number;
  className?: string;
}

/** Dots that light up in a circle: something is loading, nobody knows for how long. */
export function Spinner({ size = 50, className = "" }: SpinnerProps) {
  return (
    <svg
      className={`${styles.spinner} ${className}`}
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

/** For what is usually there before anyone could see it turn: drawn for nothing, its dots would hold up a swipe. */
export function LateSpinner(props: SpinnerProps) {
  const [isLate, setLate] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setLate(true), 200);
    return () => clearTimeout(timer);
  }, []);
  return isLate && <Spinner {...props} />;
}
