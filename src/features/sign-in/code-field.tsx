import type { Ref } from "react";
import { latinDigits } from "~/core/translations";
import { correctTyped } from "~/ui/text/correct-typed";
import styles from "./sign-in.module.css";
import { text } from "./texts";

export const codeLength = 5;

const correct = (typed: string) => latinDigits(typed).replace(/\D/g, "").slice(0, codeLength);

interface CodeFieldProps {
  ref: Ref<HTMLInputElement>;
  code: string;
  enabled: boolean;
  wasWrong: boolean;
  onChange: (digits: string) => void;
}

/** One box for each digit. Over them lies a single field, so that a code can be pasted or offered by the phone. */
export const CodeField = ({ ref, code, enabled, wasWrong, onChange }: CodeFieldProps) => (
  <div className={styles.code} data-wrong={wasWrong}>
    {Array.from({ length: codeLength }, (_, index) => (
      <span key={index} data-next={index === Math.min(code.length, codeLength - 1)}>
        {code[index]}
      </span>
    ))}
    <input
      ref={ref}
      aria-label={text("Enter code")}
      inputMode="numeric"
      autoComplete="one-time-code"
      enterKeyHint="done"
      disabled={!enabled}
      value={code}
      onChange={({ target }) => onChange(correctTyped(target, correct))}
    />
  </div>
);
