import IconVolume from "@tabler/icons-react/icons/IconVolume";
import IconVolumeOff from "@tabler/icons-react/icons/IconVolumeOff";
import { useEffect, useRef, useState } from "react";
import { toggleSound, volume } from "~/core/volume";
import { useHint } from "~/ui/hints/use-hint";
import { useNotifier } from "~/ui/hooks/use-notifier";
import { text } from "./first-texts";
import gramophone from "./gramophone.svg?no-inline";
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
  useHint(
    isWatched ? "muteIcon" : undefined,
    () => [{ target: button.current, title: text("Turn the sound on and off"), text: "", image: gramophone }],
    3000,
  );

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
