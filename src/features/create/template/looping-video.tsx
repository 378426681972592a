import { useEffect, useState } from "react";
import { Player } from "~/media/player";
import { VideoView } from "~/ui/media/video-view";
import { useIsInView } from "~/ui/navigation/navigation";

const loudness = 0.5;

/** Plays a video again and again while the screen around it is in view. */
export function LoopingVideo({ source }: { source: string | Blob }) {
  const [player, setPlayer] = useState<Player | null>(null);
  const isInView = useIsInView();
  useEffect(() => {
    if (!isInView) return;
    const player = new Player(source);
    player.element.loop = true;
    player.setVolume(loudness);
    player.pauseWithApp();
    setPlayer(player);
    void player.play();
    return () => {
      // The element serves others afterwards.
      player.element.loop = false;
      player.dispose();
      setPlayer(null);
    };
  }, [source, isInView]);
  return player && <VideoView player={player} isWatched />;
}
