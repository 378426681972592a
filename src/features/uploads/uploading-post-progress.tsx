import { useEffect, useState } from "react";
import { text } from "~/core/translations";
import type { UploadFile } from "~/data/api/upload-repository";
import { UploadProgressBar } from "~/ui/loading/progress-bars";
import { RandomSpinKitLoading } from "~/ui/loading/random-spin-kit-loading";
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
      {files[0] ? <Still file={files[0].file} /> : <RandomSpinKitLoading kind={kind} />}
      <div>
        <span>{text(type === "preparing" ? "Preparing..." : "Uploading...")}</span>
        <UploadProgressBar value={progress} />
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
