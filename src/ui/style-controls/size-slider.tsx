/*
 * Turns drags and arrow keys into values between the two limits and reports them. It keeps only
 * whether it is held; the value belongs to the parent, which must pass the new one back for the
 * slider to move.
 */
import { type KeyboardEvent, type PointerEvent, useState } from "react";
import { localDigits } from "~/core/translations";
import { clamp } from "../motion/point";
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
  const slide = ({ currentTarget, clientY }: PointerEvent) => {
    const { top, height } = currentTarget.getBoundingClientRect();
    // The top edge gives the maximum. With 10 to 50 on a height of 200, a finger 50 px below the
    // top gives 10 + 0.75 * 40 = 40; beyond either end the clamp holds it.
    onChange(min + clamp(1 - (clientY - top) / height, 0, 1) * (max - min));
  };
  const pressKey = (event: KeyboardEvent) => {
    const step = { ArrowUp: 1, ArrowRight: 1, ArrowDown: -1, ArrowLeft: -1 }[event.key];
    if (!step) return;
    event.preventDefault();
    onChange(clamp(Math.round(value) + step, min, max));
  };
  return (
    <div className={styles.leftEdge}>
      <div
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
        onPointerDown={(event) => {
          // Capture keeps the moves coming when the finger leaves the narrow slider, and losing it
          // ends the hold after a lift and a cancelled touch alike.
          event.currentTarget.setPointerCapture(event.pointerId);
          setHeld(true);
          slide(event);
        }}
        onPointerMove={(event) => isHeld && slide(event)}
        onLostPointerCapture={() => setHeld(false)}
      >
        <i />
        <output>{localDigits(Math.floor(value))}</output>
      </div>
    </div>
  );
}
