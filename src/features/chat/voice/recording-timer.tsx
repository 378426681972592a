import IconMicrophone from "@tabler/icons-react/icons/IconMicrophone";
import { clockTime } from "~/core/clock-time";
import { text } from "../texts";
import styles from "./voice.module.css";

/** Stands in the place of the text field while a voice message is recorded. */
export const RecordingTimer = ({ seconds, onCancel }: { seconds: number; onCancel: () => void }) => (
  <div className={styles.recording}>
    <IconMicrophone size={22} />
    <span role="timer">{clockTime(seconds)}</span>
    <button type="button" onClick={onCancel}>
      {text("Cancel")}
    </button>
  </div>
);
