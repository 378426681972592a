import { useState } from "react";
import type { UploadFile } from "~/data/uploads/uploads";
import { FileImage } from "~/ui/image/image-view";
import { UploadProgressBar } from "~/ui/loading/progress-bars";
import { RandomLoader } from "~/ui/loading/random-loader";
import { text } from "./texts";
import styles from "./upload-progress.module.css";

interface UploadingPostProgressProps {
  type: "preparing" | "sending";
  /** From 0 to 1. */
  progress: number;
  files: readonly UploadFile[];
}

/** A strip over the feed that shows how far a new post is. */
export function UploadingPostProgress({ type, progress, files }: UploadingPostProgressProps) {
  const [kind] = useState(() => Math.floor(Math.random() * 15));
  return (
    <div className={styles.strip}>
      {files[0] ? (
        <span>
          <FileImage file={files[0].file} fit="cover" />
        </span>
      ) : (
        <RandomLoader kind={kind} />
      )}
      <div>
        <span>{text(type === "preparing" ? "Preparing…" : "Uploading…")}</span>
        <UploadProgressBar value={progress} />
      </div>
    </div>
  );
}
