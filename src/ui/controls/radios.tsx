import { useId } from "react";
import styles from "./controls.module.css";

interface RadiosProps<Value> {
  /** What is chosen, for those who don't see it. */
  label: string;
  /** Each value with its name. */
  choices: readonly (readonly [Value, string])[];
  selected: Value;
  onSelect: (value: Value) => void;
}

/** One choice out of a few, a row each. */
export function Radios<Value extends string | number>(props: RadiosProps<Value>) {
  const group = useId();
  return (
    <div className={styles.radios} role="radiogroup" aria-label={props.label}>
      {props.choices.map(([value, name]) => (
        <label key={value}>
          <span>{name}</span>
          <input
            type="radio"
            name={group}
            checked={value === props.selected}
            onChange={() => props.onSelect(value)}
          />
        </label>
      ))}
    </div>
  );
}
