import IconCloudOff from "@tabler/icons-react/icons/IconCloudOff";
import IconPhotoPlus from "@tabler/icons-react/icons/IconPhotoPlus";
import IconRefresh from "@tabler/icons-react/icons/IconRefresh";
import IconX from "@tabler/icons-react/icons/IconX";
import type { Failure } from "~/data/outbox/kept";
import { KeptDraft } from "~/data/uploads/kept-draft";
import type { Upload } from "~/data/uploads/uploads";
import { IconButton } from "~/ui/buttons/icon-button";
import { confirm } from "~/ui/dialogs/confirm-dialog";
import { go } from "~/ui/navigation/screens";
import { text } from "./texts";
import styles from "./upload-progress.module.css";

interface UploadStoppedProps {
  upload: Upload;
  reason: "offline" | Failure["reason"];
  message: string;
  /** Asked before it is given up: nothing of it is left then. */
  discard: string;
}

/** Says why an upload doesn't go on, and lets the user try again, choose other files or give up. */
export function UploadStopped({ upload, reason, message, discard }: UploadStoppedProps) {
  const isStory = upload.kind.name === "story";
  const giveUp = async () => {
    const isSure = await confirm({ question: discard, accept: text("Discard"), until: upload.ended });
    if (isSure) upload.close();
    return isSure;
  };
  const chooseAgain = async () => {
    if (isStory) {
      // What is drawn and written on it goes with it.
      if (!(await giveUp())) return;
    } else {
      const draft = new KeptDraft("post");
      const { payload } = upload;
      // What was written and edited for the old ones isn't lost. Where they were made ready for the server, or a phone has
      // no room for a second copy of them, the words are left.
      const keepWords = () => draft.keep({ ...payload, items: [], files: [] });
      await (payload.items ? draft.keep(payload).catch(keepWords) : keepWords()).catch(reportError);
      upload.close();
    }
    void go("create", { isStory });
  };
  if (reason === "doubtful" || reason === "unwanted") {
    return (
      <div className={styles.stopped} role="status">
        <p>{message}</p>
        <button type="button" onClick={() => upload.close()}>
          {text(reason === "doubtful" ? "It’s there" : "OK")}
        </button>
        {reason === "doubtful" && (
          <button type="button" onClick={() => upload.retry()}>
            {text("Send again")}
          </button>
        )}
      </div>
    );
  }
  return (
    <div className={styles.stopped} role="status">
      {reason === "offline" && <IconCloudOff size={28} />}
      <p>{message}</p>
      {reason !== "unusable" && (
        <IconButton name={text("Try again")} onClick={() => upload.retry()}>
          <IconRefresh size={24} />
        </IconButton>
      )}
      {(reason === "unusable" || reason === "refused") && (
        <IconButton name={text("Choose other files")} onClick={() => void chooseAgain()}>
          <IconPhotoPlus size={24} />
        </IconButton>
      )}
      <IconButton name={text("Discard")} onClick={() => void giveUp()}>
        <IconX size={24} />
      </IconButton>
    </div>
  );
}
