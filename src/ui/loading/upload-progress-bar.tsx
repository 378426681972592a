import { localPercent } from "~/core/translations";
import { text } from "../texts";
import styles from "./loading.module.css";

/** How much of a post has been sent, with the percentage at the end; `value` from 0 to 1. */
export function UploadProgressBar({ value }: { value: number }) {
  const shown = Math.min(value, 1);
  return (
    <div
      className={styles.uploadBar}
      role="progressbar"
      aria-label={text("Uploading")}
      aria-valuemin={0}
      aria-valuemax={100}
      aria-valuenow={Math.floor(shown * 100)}
    >
      <div style={{ width: `calc(${shown * 100}% + 10px)` }}>
        <span>{localPercent(shown)}</span>
      </div>
    </div>
  );
}
