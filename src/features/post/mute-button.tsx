import IconVolume from "@tabler/icons-react/icons/IconVolume";
import IconVolumeOff from "@tabler/icons-react/icons/IconVolumeOff";
import { useEffect, useRef, useState } from "react";
import { toggleSound, volume } from "~/core/sound";
import { text } from "~/core/translations";
import { hintIsDue, hintWasShown } from "~/data/store/hints";
import { showCoachMarks } from "~/ui/hints/coach-marks";
import { useNotifier } from "~/ui/use-notifier";
import gramophone from "./gramophone.svg";
import styles from "./media.module.css";

const shownMs = 6000;

/** Switches the sound of all videos. While that is on, the button soon makes room; it comes back with a pause. */
export function MuteButton({ isWatched, isPaused }: { isWatched: boolean; isPaused: boolean }) {
  const isMuted = useNotifier(volume) === 0;
  const button = useRef<HTMLButtonElement>(null);
  const [isResting, setResting] = useState(false);
  const isNeeded = isMuted || isPaused || !isWatched;

  useEffect(() => {
    if (isNeeded) return;
    const timer = setTimeout(() => setResting(true), shownMs);
    return () => {
      clearTimeout(timer);
      setResting(false);
    };
  }, [isNeeded]);

  // Explained once, when a video has been seen for a moment.
  useEffect(() => {
    if (!isWatched || !hintIsDue("muteIcon")) return;
    const timer = setTimeout(() => {
      hintWasShown("muteIcon");
      showCoachMarks([
        { target: button.current, title: text("mute and unmute"), text: "", image: gramophone },
      ]);
    }, 1000);
    return () => clearTimeout(timer);
  }, [isWatched]);

  const Icon = isMuted ? IconVolumeOff : IconVolume;
  return (
    <button
      ref={button}
      type="button"
      className={styles.mute}
      data-resting={isResting}
      disabled={isResting}
      aria-label={text("Sound")}
      aria-pressed={!isMuted}
      onClick={toggleSound}
    >
      <span>
        <Icon size={20} />
      </span>
    </button>
  );
}
