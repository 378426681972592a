import { useLayoutEffect, useRef, useState } from "react";
import { type Opened, open } from "../navigation/navigation";
import { text } from "../texts";
import styles from "./coach-marks.module.css";

export interface CoachMark {
  /** What it explains. A mark whose target isn't there is left out. */
  target: Element | null;
  title: string;
  text: string;
  image?: string;
}

/** Darkens the app but for one thing at a time, and explains it. A tap leads on to the next. */
export function showCoachMarks(marks: readonly CoachMark[]): Opened<void> {
  const there = marks.filter(({ target }) => target?.isConnected);
  const opened = open("overlay", ({ close }) => <CoachMarks marks={there} close={close} />, {
    label: there[0]?.title,
  });
  if (there.length === 0) opened.close();
  return opened;
}

interface Spot {
  x: number;
  y: number;
  width: number;
  height: number;
  /** A circle, unless what it surrounds is much wider than high, or the other way round. */
  isRound: boolean;
  isInUpperHalf: boolean;
  /** Where "Skip" usually stands. */
  isInSkipCorner: boolean;
}

const margin = 10;

function CoachMarks({ marks, close }: { marks: readonly CoachMark[]; close: () => void }) {
  const cover = useRef<HTMLDivElement>(null);
  const [index, setIndex] = useState(0);
  const [spot, setSpot] = useState<Spot | null>(null);
  const mark = marks[index];
  const next = () => (index + 1 < marks.length ? setIndex(index + 1) : close());

  useLayoutEffect(() => {
    if (!mark?.target || !cover.current) return;
    const around = cover.current.getBoundingClientRect();
    const place = mark.target.getBoundingClientRect();
    const x = place.left + place.width / 2 - around.left;
    const y = place.top + place.height / 2 - around.top;
    const longest = Math.max(place.width, place.height);
    const isRound = longest < 2 * Math.min(place.width, place.height);
    setSpot({
      x,
      y,
      width: (isRound ? longest : place.width) + 2 * margin,
      height: (isRound ? longest : place.height) + 2 * margin,
      isRound,
      isInUpperHalf: y < around.height / 2,
      isInSkipCorner: y < 90 && x > around.width - 120,
    });
  }, [mark]);

  if (!mark) return null;
  return (
    <div ref={cover} className={styles.cover}>
      {spot && (
        <>
          <div
            key={index}
            className={styles.spot}
            data-round={spot.isRound}
            style={{ left: spot.x, top: spot.y, width: spot.width, height: spot.height }}
          />
          <div
            className={styles.explanation}
            style={
              spot.isInUpperHalf
                ? { top: spot.y + spot.height / 2 }
                : { bottom: `calc(100% - ${spot.y - spot.height / 2}px)` }
            }
            aria-live="polite"
          >
            <h2>{mark.title}</h2>
            {mark.image && <img src={mark.image} alt="" />}
            <p>{mark.text}</p>
          </div>
        </>
      )}
      <button type="button" className={styles.next} aria-label={text("Next")} onClick={next} />
      <button
        type="button"
        className={styles.skip}
        data-aside={spot?.isInSkipCorner || undefined}
        onClick={() => close()}
      >
        {text("Skip")}
      </button>
    </div>
  );
}
