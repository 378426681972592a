import { type ComponentProps, type ReactNode, useId } from "react";
import { isPersian } from "~/core/translations";
import styles from "./sign-in.module.css";

interface TextFieldProps extends ComponentProps<"input"> {
  label: string;
  error: string | null;
  /** Stands at the end of the field. */
  mark?: ReactNode;
}

/** A framed field with its label in the frame, and below it what is wrong. */
export function TextField({ label, error, mark, ...input }: TextFieldProps) {
  const id = useId();
  return (
    <div className={styles.field} data-wrong={error !== null} dir={isPersian() ? "rtl" : "ltr"}>
      <label htmlFor={id}>{label}</label>
      <div dir="ltr">
        <input id={id} aria-invalid={error !== null} aria-describedby={`${id}-error`} {...input} />
        {mark}
      </div>
      <small id={`${id}-error`} role="status">
        {error}
      </small>
    </div>
  );
}
