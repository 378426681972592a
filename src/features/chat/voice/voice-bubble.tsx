import IconPlayerPauseFilled from "@tabler/icons-react/icons/IconPlayerPauseFilled";
import IconPlayerPlayFilled from "@tabler/icons-react/icons/IconPlayerPlayFilled";
import { useEffect, useRef } from "react";
import { useNotifier } from "~/ui/hooks/use-notifier";
import { Spinner } from "~/ui/loading/spinner";
import { useIsInView } from "~/ui/navigation/navigation";
import { SeekBar } from "~/ui/sounds/seek-bar";
import type { BubbleProps } from "../bubbles/bubbles";
import { secondsOf } from "../message-length";
import { text } from "../texts";
import styles from "./voice.module.css";
import { voices } from "./voices";

/** A voice message. It is heard as long as it is in view. */
export function VoiceBubble({ message, chat }: BubbleProps) {
  const { key, file, details } = message;
  const own = useRef<HTMLDivElement>(null);
  const state = useNotifier(voices.state);
  const is = state.id === key ? state.is : null;
  const isInView = useIsInView();
  const isHeard = is !== null && isInView;
  useEffect(() => {
    if (!isHeard) return;
    let wasWhole = false;
    const observer = new IntersectionObserver(
      ([entry]) => {
        const isWhole = entry!.intersectionRatio > 0.99;
        if (wasWhole && !isWhole) voices.close();
        wasWhole = isWhole;
      },
      { threshold: [0, 0.5, 1] },
    );
    observer.observe(own.current!);
    return () => {
      observer.disconnect();
      if (voices.state.value.id === key) voices.close();
    };
  }, [isHeard, key]);

  const play = () => {
    const source = file ?? chat.addressOf(message);
    if (source) void voices.toggle({ id: key, source });
  };
  return (
    <div ref={own} className={styles.voice}>
      <button type="button" aria-label={text(is === "playing" ? "Pause" : "Play")} onClick={play}>
        {is === "loading" ? (
          <Spinner size={22} />
        ) : is === "playing" ? (
          <IconPlayerPauseFilled size={22} />
        ) : (
          <IconPlayerPlayFilled size={22} />
        )}
      </button>
      <SeekBar preview={voices} id={key} length={secondsOf(details?.metadata?.time) ?? 0} />
    </div>
  );
}
