import IconMicrophone from "@tabler/icons-react/icons/IconMicrophone";
import { useEffect, useEffectEvent, useRef } from "react";
import { listenToGesture } from "~/ui/motion/gesture";
import styles from "./search.module.css";
import { text } from "./texts";

/** A finger that slides so far to the left wants none of it. */
const cancelDistance = 60;

interface MicrophoneButtonProps {
  isListening: boolean;
  onPress: () => void;
  onRelease: () => void;
  onCancel: () => void;
}

/** Listens while it is held. With the keyboard one press begins, and another one ends. */
export function MicrophoneButton({ isListening, ...acts }: MicrophoneButtonProps) {
  const button = useRef<HTMLButtonElement>(null);
  const press = useEffectEvent(acts.onPress);
  const release = useEffectEvent(acts.onRelease);
  const cancel = useEffectEvent(acts.onCancel);
  useEffect(() => {
    let slid = 0;
    let isHeld = false;
    const end = (act: () => void) => {
      if (isHeld) act();
      isHeld = false;
    };
    return listenToGesture(button.current!, {
      atOnce: true,
      down() {
        slid = 0;
        isHeld = true;
        press();
      },
      letGo: () => end(release),
      update({ delta }) {
        slid -= delta.x;
        if (slid > cancelDistance) end(cancel);
      },
      end: () => end(release),
    });
  }, []);
  return (
    <button
      ref={button}
      type="button"
      className={styles.microphone}
      aria-label={text("Listen to the music")}
      aria-pressed={isListening}
      onClick={({ detail }) => detail === 0 && (isListening ? acts.onRelease : acts.onPress)()}
      onContextMenu={(event) => event.preventDefault()}
    >
      <IconMicrophone size={24} />
    </button>
  );
}
