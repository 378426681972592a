import { type ComponentProps, type ReactNode, useId } from "react";
import { isPersian } from "~/core/translations";
import styles from "./text-field.module.css";

interface TextFieldProps extends ComponentProps<"input"> {
  label: string;
  error?: string | null;
  /** Shows so many lines of a longer text. */
  lines?: number;
  /** Stands at the end of the field. */
  mark?: ReactNode;
}

/** A framed field with its label in the frame, and below it what is wrong. */
export function TextField({ label, error = null, lines, mark, ...input }: TextFieldProps) {
  const id = useId();
  const Field = lines ? "textarea" : "input";
  return (
    <div className={styles.field} data-wrong={error !== null} dir={isPersian() ? "rtl" : "ltr"}>
      <label htmlFor={id}>{label}</label>
      <div dir="ltr">
        <Field
          id={id}
          aria-invalid={error !== null}
          aria-describedby={`${id}-error`}
          {...(input as object)}
          {...(lines && { rows: lines })}
        />
        {mark}
      </div>
      <small id={`${id}-error`} role="status">
        {error}
      </small>
    </div>
  );
}
