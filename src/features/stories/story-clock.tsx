import { useEffect, useEffectEvent, useRef } from "react";
import type { Player } from "~/media/player";
import styles from "./stories.module.css";

interface StoryClockProps {
  /** How many stories there are, and which of them is on show. */
  count: number;
  place: number;
  /** How long that one lasts; null until it can be seen. */
  seconds: number | null;
  isRunning: boolean;
  /** The video that it has to keep in step with. */
  player: Player | null;
  onEnd: () => void;
}

/** A line for each story of a page. That of the story on show fills by itself, and its end is the story's end. */
export function StoryClock({ count, place, seconds, isRunning, player, onEnd }: StoryClockProps) {
  const line = useRef<HTMLElement>(null);
  const clock = useRef<Animation>(null);
  const end = useEffectEvent(onEnd);

  useEffect(() => {
    if (seconds === null) return;
    const run = line.current!.animate([{ transform: "scaleX(0)" }, { transform: "none" }], {
      duration: seconds * 1000,
      fill: "both",
    });
    run.pause();
    // Whoever comes back to one that has ended gets a new one.
    run.addEventListener("finish", () => end(), { once: true });
    clock.current = run;
    return () => run.cancel();
  }, [seconds]);

  useEffect(() => {
    const run = clock.current;
    if (!run || seconds === null || !isRunning) return;
    if (player && !player.element.ended) run.currentTime = player.element.currentTime * 1000;
    // Held at its very end, it would begin anew.
    if (Number(run.currentTime) >= seconds * 1000) run.finish();
    else run.play();
    return () => {
      // One that was cancelled would live on, and all that it moves with it.
      if (run.playState !== "idle") run.pause();
    };
  }, [seconds, isRunning, player]);

  return (
    <div className={styles.lines}>
      {Array.from({ length: count }, (_, index) => (
        <i key={index} data-over={index < place}>
          <i ref={index === place ? line : undefined} />
        </i>
      ))}
    </div>
  );
}
