import { type CSSProperties, type ReactNode, useEffect, useEffectEvent, useRef } from "react";
import { clockTime } from "~/core/clock-time";
import type { Span } from "~/media/composition";
import { type Clock, useSecond } from "../../media/use-second";
import { listenToGesture } from "../../motion/gesture";
import { text } from "../../texts";
import { type Handle, movedSpan, type SpanLimits } from "./moved-span";
import styles from "./span-slider.module.css";

interface SpanSliderProps extends SpanLimits {
  value: Span;
  /** Told the second at the finger, too, for a preview to show it. */
  onChange: (value: Span, second: number) => void;
  /** The finger has left it so. */
  onLetGo?: (value: Span) => void;
  /** Where it plays shows as a line. */
  clock?: Clock | null;
  /** The strip under it: stills of a video, or the waves of a sound. */
  children: ReactNode;
}

const keySteps: Record<string, number> = {
  ArrowLeft: -0.1,
  ArrowRight: 0.1,
  PageDown: -1,
  PageUp: 1,
};

/** Chooses a part of a video or sound by its two ends. Between them, a finger moves all of it. */
export function SpanSlider({ value, onChange, onLetGo, clock, children, ...limits }: SpanSliderProps) {
  const { range } = limits;
  const track = useRef<HTMLDivElement>(null);
  const line = useRef<HTMLElement>(null);
  const shareOf = (second: number) => (second - range[0]) / (range[1] - range[0]);

  const move = useEffectEvent((start: Span, handle: Handle, by: number) => {
    const moved = movedSpan(start, handle, by, limits);
    onChange(moved, moved[handle === "to" ? 1 : 0]);
    return moved;
  });
  const letGo = useEffectEvent(() => onLetGo?.(value));
  const now = useEffectEvent(() => value);
  const secondsIn = useEffectEvent(
    (pixels: number) => (pixels / track.current!.clientWidth) * (range[1] - range[0]),
  );

  useEffect(() => {
    const endings = [...track.current!.querySelectorAll<HTMLElement>("[data-handle]")].map((element) => {
      let start: Span = [0, 0];
      let far = 0;
      return listenToGesture(element, {
        atOnce: true,
        down() {
          start = now();
          far = 0;
        },
        update({ delta }) {
          far += delta.x;
          move(start, element.dataset.handle as Handle, secondsIn(far));
        },
        end: () => letGo(),
      });
    });
    return () => {
      for (const end of endings) end();
    };
  }, []);

  useSecond(clock, (second) => {
    line.current!.style.left = `${Math.min(1, Math.max(0, shareOf(second))) * 100}%`;
  });

  const handle = (name: "from" | "to", label: string, second: number) => (
    <div
      data-handle={name}
      role="slider"
      tabIndex={0}
      aria-label={label}
      aria-valuemin={range[0]}
      aria-valuemax={range[1]}
      aria-valuenow={second}
      aria-valuetext={clockTime(second, "tenths")}
      onKeyDown={(event) => {
        const step = keySteps[event.key];
        if (!step) return;
        event.preventDefault();
        onLetGo?.(move(value, name, step));
      }}
    />
  );
  return (
    <div className={styles.slider}>
      <div className={styles.times} aria-hidden>
        <span>{clockTime(value[0], "tenths")}</span>
        <strong>{clockTime(value[1] - value[0], "tenths")}</strong>
        <span>{clockTime(value[1], "tenths")}</span>
      </div>
      <div
        ref={track}
        className={styles.track}
        style={{ "--from": shareOf(value[0]), "--to": shareOf(value[1]) } as CSSProperties}
      >
        <div className={styles.strip}>{children}</div>
        {clock && <i ref={line} className={styles.line} />}
        <div className={styles.span} data-handle="both" />
        {handle("from", text("Start"), value[0])}
        {handle("to", text("End"), value[1])}
      </div>
    </div>
  );
}
