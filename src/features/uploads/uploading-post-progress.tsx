import { useEffect, useState } from "react";
import { text } from "~/core/translations";
import type { Upload } from "~/data/uploads";
import { UploadProgressBar } from "~/ui/loading/progress-bars";
import { Spinner } from "~/ui/loading/spinner";
import { useNotifier } from "~/ui/use-notifier";
import styles from "./upload-progress.module.css";
import { UploadStopped } from "./upload-stopped";

/** A strip over the feed that shows how far a new post is. */
export function UploadingPostProgress({ upload }: { upload: Upload }) {
  const state = useNotifier(upload.state);
  if (state.type === "done") return null;
  if (state.type === "offline" || state.type === "failed") {
    return (
      <UploadStopped
        upload={upload}
        state={state}
        offline="We couldn't send your post, because your internet connection is disconnected."
        unusable="Your post is invalid!"
      />
    );
  }
  return (
    <div className={styles.strip}>
      {upload.files[0] ? <Still file={upload.files[0].file} /> : <Spinner size={40} />}
      <div>
        <span>{text(state.type === "preparing" ? "Preparing..." : "Uploading...")}</span>
        <UploadProgressBar value={state.progress} />
      </div>
    </div>
  );
}

function Still({ file }: { file: File }) {
  const [address, setAddress] = useState<string>();
  useEffect(() => {
    const made = URL.createObjectURL(file);
    setAddress(made);
    return () => URL.revokeObjectURL(made);
  }, [file]);
  return <img src={address} alt="" />;
}
