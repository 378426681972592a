import { localDigits, text } from "~/core/translations";
import type { Upload } from "~/data/uploads";
import { useNotifier } from "~/ui/use-notifier";
import styles from "./upload-progress.module.css";
import { UploadStopped } from "./upload-stopped";

/** A new story, round like those that are already there, with how far it is. */
export function UploadingStoryProgress({ upload }: { upload: Upload }) {
  const state = useNotifier(upload.state);
  if (state.type === "done") return null;
  if (state.type === "offline" || state.type === "failed") {
    return (
      <UploadStopped
        upload={upload}
        state={state}
        offline="We couldn't send your Story, because your internet connection is disconnected."
        unusable="Your Story is invalid!"
      />
    );
  }
  const percent = Math.floor(state.progress * 100);
  return (
    <div
      className={styles.story}
      role="progressbar"
      aria-label={text("Uploading")}
      aria-valuemin={0}
      aria-valuemax={100}
      aria-valuenow={percent}
    >
      <span>{localDigits(`${percent}%`)}</span>
    </div>
  );
}
