import { useCallback, useEffect, useState, useSyncExternalStore } from "react";
import type { Player } from "~/media/player";
import { videoPlayerBloc } from "~/media/video-player-bloc";
import { onReconnected } from "~/platform/device";
import { useBlocStates } from "../use-notifier";

/**
 * The player of a video in a screen that shows one at a time; null until it is ready. Those that may come next get
 * ready meanwhile, and have their players before they are watched.
 */
export function useVideoPlayer(
  url: string | null,
  neighbours: readonly string[],
  isWatched: boolean,
): { player: Player | null; hasFailed: boolean; retry: () => void } {
  const player = useSyncExternalStore(videoPlayerBloc.states.listen, () => videoPlayerBloc.playerOf(url));
  const [hasFailed, setHasFailed] = useState(false);
  const wanted = neighbours.join(" ");

  const request = useCallback(() => {
    setHasFailed(false);
    const next = wanted ? wanted.split(" ") : [];
    videoPlayerBloc.add({ type: "SingleViewInitial", url, neighbours: next });
  }, [url, wanted]);

  useEffect(() => {
    if (isWatched) request();
  }, [isWatched, request]);

  useBlocStates(videoPlayerBloc, (state) => {
    if (state.type === "InitializedVideoPlayerInListError" && state.url === url) setHasFailed(true);
  });
  useEffect(
    () => (hasFailed && isWatched ? onReconnected(request) : undefined),
    [hasFailed, isWatched, request],
  );
  // It may also break off while it plays.
  useEffect(() => {
    if (!player) return;
    const fail = () => setHasFailed(true);
    player.element.addEventListener("error", fail);
    return () => player.element.removeEventListener("error", fail);
  }, [player]);

  return { player, hasFailed, retry: request };
}
