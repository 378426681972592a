import { useCallback, useEffect, useSyncExternalStore } from "react";
import type { Player } from "~/media/player";
import { players } from "~/media/players";
import { onReconnected } from "~/platform/device";

/**
 * The player of a video in a screen that shows one at a time; null until it is ready. Those that may come next get
 * ready meanwhile, and have their players before they are watched.
 */
export function useVideoPlayer(
  url: string | null,
  neighbours: readonly string[],
  isWatched: boolean,
): { player: Player | null; hasFailed: boolean; retry: () => void } {
  const player = useSyncExternalStore(players.changed.listen, () => players.playerOf(url));
  const hasFailed = useSyncExternalStore(players.changed.listen, () => players.hasFailed(url));
  const next = neighbours.join(" ");
  const show = useCallback(() => void players.show(url, next ? next.split(" ") : []), [url, next]);

  useEffect(() => {
    if (isWatched) show();
  }, [isWatched, show]);
  useEffect(() => (hasFailed && isWatched ? onReconnected(show) : undefined), [hasFailed, isWatched, show]);

  return { player, hasFailed, retry: show };
}
