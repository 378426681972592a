import IconVolume from "@tabler/icons-react/icons/IconVolume";
import IconVolumeOff from "@tabler/icons-react/icons/IconVolumeOff";
import { useEffect, useRef, useState } from "react";
import { toggleSound, volume } from "~/core/volume";
import type { Player } from "~/media/player";
import { text } from "../first-texts";
import { useHint } from "../hints/use-hint";
import { useNotifier } from "../hooks/use-notifier";
import gramophone from "./gramophone.svg?no-inline";
import styles from "./mute-button.module.css";

const shownMs = 6000;

interface MuteButtonProps {
  /** The one that is watched. */
  player: Player | null;
  /** The video soon makes room for the next: there is no time to explain anything. */
  isPassing?: boolean;
}

/**
 * Switches the sound of all videos. While the video that is watched sounds, it soon makes room; it comes back when that
 * pauses or begins anew.
 */
export function MuteButton({ player, isPassing = false }: MuteButtonProps) {
  const isMuted = useNotifier(volume) === 0;
  const button = useRef<HTMLButtonElement>(null);
  const [isResting, setResting] = useState(false);

  useEffect(() => {
    if (!player || isMuted) return;
    const { element } = player;
    let timer: ReturnType<typeof setTimeout> | undefined;
    const stay = () => {
      clearTimeout(timer);
      setResting(false);
    };
    const showBriefly = () => {
      stay();
      timer = setTimeout(() => setResting(true), shownMs);
    };
    if (!element.paused) showBriefly();
    element.addEventListener("play", showBriefly);
    element.addEventListener("pause", stay);
    return () => {
      element.removeEventListener("play", showBriefly);
      element.removeEventListener("pause", stay);
      stay();
    };
  }, [player, isMuted]);

  // Explained once, when a silent video has been seen for a moment.
  useHint(
    player && isMuted && !isPassing ? "muteIcon" : undefined,
    () => [
      {
        target: button.current,
        title: text("Turn the sound on and off"),
        text: "",
        image: gramophone,
      },
    ],
    3000,
  );

  const Icon = isMuted ? IconVolumeOff : IconVolume;
  return (
    <button
      ref={button}
      type="button"
      className={styles.button}
      data-resting={isResting}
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
