import { useState } from "react";
import { type TextKey, text } from "~/core/translations";
import styles from "./small.module.css";

interface SwitchButtonProps {
  /** What the switch chooses, for those who don't see it. */
  label: string;
  leftText: TextKey;
  rightText: TextKey;
  startsRight?: boolean;
  width: number | string;
  fontSize?: number;
  onChanged: (isRight: boolean) => void;
}

/** Two labels side by side; a tap slides the knob to the other one. */
export function SwitchButton({ startsRight = false, fontSize = 12, ...props }: SwitchButtonProps) {
  const [isRight, setIsRight] = useState(startsRight);
  const turn = () => {
    setIsRight(!isRight);
    props.onChanged(!isRight);
  };
  return (
    <button
      type="button"
      role="switch"
      aria-checked={isRight}
      aria-label={`${props.label}: ${text(isRight ? props.rightText : props.leftText)}`}
      className={styles.switch}
      style={{ width: props.width, fontSize }}
      onClick={turn}
    >
      <span>{text(props.leftText)}</span>
      <span>{text(props.rightText)}</span>
    </button>
  );
}
