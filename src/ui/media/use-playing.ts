import { useEffect, useEffectEvent } from "react";
import { volume } from "~/core/volume";
import type { Player } from "~/media/player";
import { keepAwake } from "~/platform/wake-lock";
import { useNotifier } from "../hooks/use-notifier";

interface Playing {
  /** Whether it is to play now. */
  plays: boolean;
  /** It stands although it is to play: the browser won't play it, or has stopped it. */
  onStopped: () => void;
  /** `signal` tells when it is no longer to play. */
  onEnded: (signal: AbortSignal) => void;
}

/** Plays a video, as loud as all of them, and keeps the screen on meanwhile. */
export function usePlaying(player: Player | null, { plays, onStopped, onEnded }: Playing): void {
  const loudness = useNotifier(volume);
  const stopped = useEffectEvent(onStopped);
  const ended = useEffectEvent(onEnded);

  useEffect(() => player?.setVolume(loudness), [player, loudness]);

  useEffect(() => {
    if (!player || !plays) return;
    const { element } = player;
    const leaving = new AbortController();
    const { signal } = leaving;
    element.addEventListener("ended", () => ended(signal), { signal });
    // Such as when the headphones are pulled out. Word of an earlier stop may come late.
    element.addEventListener("pause", () => element.paused && !element.ended && stopped(), { signal });
    void player.play().then((plays) => plays || signal.aborted || stopped());
    const release = keepAwake();
    return () => {
      leaving.abort();
      element.pause();
      release();
    };
  }, [player, plays]);
}
