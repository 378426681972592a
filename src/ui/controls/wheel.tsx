import { type KeyboardEvent, useEffect, useEffectEvent, useRef } from "react";
import styles from "./wheel.module.css";

interface WheelProps {
  label: string;
  items: readonly string[];
  /** The place of the one in the middle. */
  chosen: number;
  onChange: (place: number) => void;
  /** Its first item follows the last. */
  isEndless?: boolean;
  /** Turns up and down; else to the sides. */
  isUpright?: boolean;
}

/** Rests after so long without a turn. */
const restMs = 120;

/** Lets the user turn one of many items into its middle. */
export function Wheel(props: WheelProps) {
  const { label, items, chosen, onChange, isEndless = false, isUpright = false } = props;
  const wheel = useRef<HTMLDivElement>(null);
  const turning = useRef<ReturnType<typeof setTimeout>>(undefined);
  // At rest the middle one of three turns shows, with room to both sides.
  const turns = isEndless ? 3 : 1;

  const itemSize = () => {
    const { width, height } = wheel.current!.firstElementChild!.getBoundingClientRect();
    return isUpright ? height : width;
  };
  const middle = () => {
    const { scrollTop, scrollLeft } = wheel.current!;
    return Math.round((isUpright ? scrollTop : scrollLeft) / itemSize());
  };
  const turnTo = (index: number, behavior: ScrollBehavior) =>
    wheel.current!.scrollTo({ [isUpright ? "top" : "left"]: index * itemSize(), behavior });

  const rest = useEffectEvent((behavior: ScrollBehavior) => {
    turning.current = undefined;
    const here = middle();
    const home = chosen + (isEndless ? items.length : 0);
    // A whole turn can't be seen.
    if (here !== home) turnTo(home, here % items.length === chosen ? "instant" : behavior);
  });
  useEffect(() => rest("instant"), []);
  // Whoever holds the choice may have another one in mind.
  useEffect(() => {
    if (!turning.current) rest("smooth");
  }, [chosen]);
  useEffect(() => () => clearTimeout(turning.current), []);

  const turn = () => {
    clearTimeout(turning.current);
    turning.current = setTimeout(() => rest("smooth"), restMs);
    const place = middle() % items.length;
    if (place !== chosen) onChange(place);
  };
  const pressKey = (event: KeyboardEvent) => {
    const step = { ArrowRight: 1, ArrowUp: 1, ArrowLeft: -1, ArrowDown: -1 }[event.key];
    if (!step) return;
    event.preventDefault();
    turnTo(middle() + step, "smooth");
  };

  return (
    <div
      ref={wheel}
      className={styles.wheel}
      data-upright={isUpright || undefined}
      role="slider"
      tabIndex={0}
      aria-label={label}
      aria-orientation={isUpright ? "vertical" : "horizontal"}
      aria-valuemin={0}
      aria-valuemax={items.length - 1}
      aria-valuenow={chosen}
      aria-valuetext={items[chosen]}
      onScroll={turn}
      onKeyDown={pressKey}
    >
      {Array.from({ length: turns }, () => items)
        .flat()
        .map((item, index) => (
          // biome-ignore lint/a11y/noStaticElementInteractions lint/a11y/useKeyWithClickEvents: Arrow keys do the same.
          <span
            key={index}
            data-chosen={index % items.length === chosen || undefined}
            onClick={() => turnTo(index, "smooth")}
          >
            {item}
          </span>
        ))}
    </div>
  );
}
