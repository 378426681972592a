import { useState } from "react";
import styles from "./controls.module.css";

interface SwitchButtonProps {
  /** What the switch chooses, for those who don't see it. */
  label: string;
  left: string;
  right: string;
  startsRight?: boolean;
  width: number | string;
  onChange: (isRight: boolean) => void;
}

/** Two labels side by side; a tap slides the knob to the other one. */
export function SwitchButton({ startsRight = false, ...props }: SwitchButtonProps) {
  const { label, left, right, width, onChange } = props;
  const [isRight, setIsRight] = useState(startsRight);
  const turn = () => {
    setIsRight(!isRight);
    onChange(!isRight);
  };
  return (
    <button
      type="button"
      role="switch"
      aria-checked={isRight}
      aria-label={`${label}: ${isRight ? right : left}`}
      className={styles.switch}
      style={{ width }}
      onClick={turn}
    >
      <span>{left}</span>
      <span>{right}</span>
    </button>
  );
}
