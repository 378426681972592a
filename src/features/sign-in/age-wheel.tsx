import { type KeyboardEvent, useEffect, useRef } from "react";
import { localDigits } from "~/core/translations";
import styles from "./age-wheel.module.css";
import { text } from "./texts";

const youngest = 14;
const ages = Array.from({ length: 86 }, (_, index) => youngest + index);
/** The wheel has no end: when it rests, it moves by a whole turn back into the middle one. */
const turns = [...ages, ...ages, ...ages];

interface AgeWheelProps {
  age: number;
  onChange: (age: number) => void;
}

export function AgeWheel({ age, onChange }: AgeWheelProps) {
  const wheel = useRef<HTMLDivElement>(null);
  const first = useRef(age);

  /** Items are as wide as each other, and the one in the middle counts. */
  const itemWidth = () => wheel.current!.scrollWidth / turns.length;
  const placeAt = (x: number) => Math.floor((wheel.current!.scrollLeft + x) / itemWidth());
  const place = () => placeAt(wheel.current!.clientWidth / 2);
  const moveTo = (index: number, behavior: ScrollBehavior) => {
    const left = (index + 0.5) * itemWidth() - wheel.current!.clientWidth / 2;
    wheel.current!.scrollTo({ left, behavior });
  };

  useEffect(() => moveTo(ages.length + first.current - youngest, "instant"), []);

  const rest = () => {
    const index = place();
    const middle = ages.length + (index % ages.length);
    if (index !== middle) moveTo(middle, "instant");
  };

  const turn = (event: KeyboardEvent) => {
    const step = { ArrowRight: 1, ArrowUp: 1, ArrowLeft: -1, ArrowDown: -1 }[event.key];
    if (!step) return;
    event.preventDefault();
    moveTo(place() + step, "smooth");
  };

  return (
    <div
      ref={wheel}
      className={styles.wheel}
      role="slider"
      tabIndex={0}
      aria-label={text("How old are you?")}
      aria-valuemin={youngest}
      aria-valuemax={ages.at(-1)}
      aria-valuenow={age}
      onScroll={() => onChange(turns[place()]!)}
      onScrollEnd={rest}
      onKeyDown={turn}
      onClick={({ clientX, currentTarget }) =>
        moveTo(placeAt(clientX - currentTarget.getBoundingClientRect().left), "smooth")
      }
    >
      {turns.map((each, index) => (
        <span key={index} data-chosen={each === age}>
          {localDigits(each)}
        </span>
      ))}
    </div>
  );
}
