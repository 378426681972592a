import { localPercent } from "~/core/translations";
import { text } from "./texts";
import styles from "./upload-progress.module.css";

/** A new story, round like those that are already there; `progress` from 0 to 1. */
export function UploadingStoryProgress({ progress }: { progress: number }) {
  const percent = localPercent(progress);
  return (
    <div className={styles.story} role="progressbar" aria-label={text("Uploading")} aria-valuetext={percent}>
      <span>{percent}</span>
    </div>
  );
}
