import IconX from "@tabler/icons-react/icons/IconX";
import { useState } from "react";
import type { Upload } from "~/data/uploads/uploads";
import { IconButton } from "~/ui/buttons/icon-button";
import { choose } from "~/ui/dialogs/confirm-dialog";
import { FilePicture } from "~/ui/files/file-picture";
import { RandomLoader } from "~/ui/loading/random-loader";
import { UploadProgressBar } from "~/ui/loading/upload-progress-bar";
import { text } from "./texts";
import styles from "./upload-progress.module.css";

interface UploadingPostProgressProps {
  type: "preparing" | "sending";
  /** From 0 to 1. */
  progress: number;
  upload: Upload;
}

/** A strip over the feed that shows how far a new post is. */
export function UploadingPostProgress({ type, progress, upload }: UploadingPostProgressProps) {
  const { files } = upload.payload;
  const [kind] = useState(() => Math.floor(Math.random() * 15));
  const cancel = async () => {
    const goesOn = await choose({
      question: text("Stop publishing this post?"),
      accept: text("Continue"),
      decline: text("Stop"),
      until: upload.ended,
    });
    if (goesOn === false) upload.close();
  };
  return (
    <div className={styles.strip}>
      {files[0] ? (
        <span>
          <FilePicture file={files[0].file} />
        </span>
      ) : (
        <RandomLoader kind={kind} />
      )}
      <div>
        <span>{text(type === "preparing" ? "Preparing…" : "Uploading…")}</span>
        <UploadProgressBar value={progress} />
      </div>
      <IconButton name={text("Cancel")} onClick={() => void cancel()}>
        <IconX size={22} />
      </IconButton>
    </div>
  );
}
