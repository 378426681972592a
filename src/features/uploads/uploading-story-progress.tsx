import { localDigits } from "~/core/translations";
import { text } from "./texts";
import styles from "./upload-progress.module.css";

/** A new story, round like those that are already there; `progress` from 0 to 1. */
export function UploadingStoryProgress({ progress }: { progress: number }) {
  const percent = `${Math.floor(progress * 100)}%`;
  return (
    <div className={styles.story} role="progressbar" aria-label={text("Uploading")} aria-valuetext={percent}>
      <span>{localDigits(percent)}</span>
    </div>
  );
}
