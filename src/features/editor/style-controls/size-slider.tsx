/*
 * Turns the height of a finger or mouse on an upright track, or a press of an arrow key, into a
 * number between two limits. The value is owned by the parent: each move is only reported, and
 * comes back as a prop that sets the share of the track that is filled.
 */
import { type KeyboardEvent, useEffect, useEffectEvent, useRef, useState } from "react";
import { localDigits } from "~/core/translations";
import { listenToGesture } from "~/ui/motion/gesture";
import { clamp } from "~/ui/motion/point";
import styles from "./style-controls.module.css";

interface SizeSliderProps {
  label: string;
  min: number;
  max: number;
  value: number;
  onChange: (value: number) => void;
}

/** An upright slider at the left edge of the room around it, larger upwards. It leaves the keyboard open. */
export function SizeSlider({ label, min, max, value, onChange }: SizeSliderProps) {
  const [isHeld, setHeld] = useState(false);
  const share = (value - min) / (max - min);
  const slider = useRef<HTMLDivElement>(null);
  const slideTo = (y: number) => {
    const { top, height } = slider.current!.getBoundingClientRect();
    // Screen positions grow downwards, so the share is turned round: from 12 to 80, a quarter of
    // the way down gives 12 + 0.75 × 68 = 63. Beyond either end the limit holds.
    onChange(min + clamp(1 - (y - top) / height, 0, 1) * (max - min));
  };
  // The gesture is listened to once, on mounting; through this it still reaches the latest limits
  // and callback.
  const slide = useEffectEvent(slideTo);
  useEffect(
    () =>
      listenToGesture(slider.current!, {
        atOnce: true,
        down: () => setHeld(true),
        letGo: () => setHeld(false),
        update: ({ focalPoint }) => slide(focalPoint.y),
        end: () => setHeld(false),
      }),
    [],
  );
  const pressKey = (event: KeyboardEvent) => {
    const step = { ArrowUp: 1, ArrowRight: 1, ArrowDown: -1, ArrowLeft: -1 }[event.key];
    // Other keys, such as Tab, keep their usual effect.
    if (!step) return;
    event.preventDefault();
    // Dragging leaves fractions, which are rounded away first: 20.3 goes up to 21.
    onChange(clamp(Math.round(value) + step, min, max));
  };
  return (
    <div className={styles.leftEdge}>
      <div
        ref={slider}
        role="slider"
        tabIndex={0}
        aria-label={label}
        aria-orientation="vertical"
        aria-valuemin={min}
        aria-valuemax={max}
        aria-valuenow={Math.floor(value)}
        className={styles.slider}
        data-held={isHeld || undefined}
        style={{ "--share": share } as React.CSSProperties}
        onKeyDown={pressKey}
        onMouseDown={(event) => event.preventDefault()}
        onClick={({ clientY }) => slideTo(clientY)}
      >
        <i />
        <output>{localDigits(Math.floor(value))}</output>
      </div>
    </div>
  );
}
