import { useEffect, useLayoutEffect, useRef, useState } from "react";
import { createRoot } from "react-dom/client";
import { localDigits } from "~/core/translations";
import { text } from "../texts";
import styles from "./coach-marks.module.css";
import { placeOf } from "./place-of";

export interface CoachMark {
  /** What it explains. A mark whose target isn't there is left out. */
  target: Element | null;
  title: string;
  text: string;
  image?: string;
}

/**
 * Explains one thing after the other, in a bubble beside it. Nobody has to answer: whatever the user does elsewhere
 * happens as always, and the bubble goes.
 */
export function showCoachMarks(marks: readonly CoachMark[]): void {
  const there = marks.filter(({ target }) => target && (placeOf(target) || standsAlong(target)));
  if (there.length === 0) return;
  const host = document.body.appendChild(document.createElement("div"));
  const root = createRoot(host);
  const close = () => {
    root.unmount();
    host.remove();
  };
  root.render(<CoachMarks marks={there} close={close} />);
}

/** Further along in a row that scrolls: it comes into view with its mark. */
const standsAlong = ({ parentElement: row }: Element): boolean =>
  row !== null && row.scrollWidth > row.clientWidth && placeOf(row) !== null;

const margin = 12;

function CoachMarks({ marks, close }: { marks: readonly CoachMark[]; close: () => void }) {
  const [index, setIndex] = useState(0);
  const bubble = useRef<HTMLDivElement>(null);
  const mark = marks[index]!;
  const target = mark.target!;
  const [place, setPlace] = useState(() => target.getBoundingClientRect());
  const isLast = index === marks.length - 1;

  useLayoutEffect(() => {
    if (!placeOf(target)) target.scrollIntoView({ block: "nearest", inline: "center" });
    const place = target.getBoundingClientRect();
    setPlace(place);
    const frame = document.getElementById("root")!.firstElementChild!.getBoundingClientRect();
    const { style, offsetWidth } = bubble.current!;
    const middle = place.left + place.width / 2;
    const left = Math.max(
      frame.left + margin,
      Math.min(middle - offsetWidth / 2, frame.right - margin - offsetWidth),
    );
    style.left = `${left}px`;
    style.setProperty("--arrow", `${middle - left}px`);
  }, [target]);

  useEffect(() => {
    const isAside = ({ target }: Event) => !bubble.current?.contains(target as Node);
    const leave = (event: Event) => {
      if (isAside(event)) close();
    };
    const press = (event: KeyboardEvent) => {
      if (event.key === "Escape") event.stopPropagation();
      else if (event.key === "Tab" || !isAside(event)) return;
      close();
    };
    // What it explains may move away, or be covered.
    const before = placeOf(target);
    const watch = setInterval(() => placeOf(target) !== before && close(), 200);
    addEventListener("pointerdown", leave, true);
    addEventListener("wheel", leave, true);
    addEventListener("keydown", press, true);
    addEventListener("popstate", close);
    return () => {
      clearInterval(watch);
      removeEventListener("pointerdown", leave, true);
      removeEventListener("wheel", leave, true);
      removeEventListener("keydown", press, true);
      removeEventListener("popstate", close);
    };
  }, [target, close]);

  const isAbove = place.top + place.height / 2 > innerHeight / 2;
  return (
    <>
      <div
        key={index}
        className={styles.ring}
        style={{ left: place.left, top: place.top, width: place.width, height: place.height }}
      />
      <div
        ref={bubble}
        role="status"
        data-hint
        data-above={isAbove || undefined}
        className={styles.bubble}
        style={isAbove ? { bottom: innerHeight - place.top } : { top: place.bottom }}
      >
        <h2 dir="auto">{mark.title}</h2>
        {mark.image && <img src={mark.image} alt="" />}
        {mark.text && <p dir="auto">{mark.text}</p>}
        <button type="button" onClick={() => (isLast ? close() : setIndex(index + 1))}>
          {isLast ? text("OK") : text("Next")}
          {marks.length > 1 && <span>{localDigits(`${index + 1}/${marks.length}`)}</span>}
        </button>
      </div>
    </>
  );
}
