import { useEffect, useState } from "react";
import { PlayProgress } from "~/ui/media/play-progress";
import { useVideoPlayer } from "~/ui/media/use-video-player";
import { VideoView } from "~/ui/media/video-view";
import sea from "../../../server/sample/media/clips/c02-low.mp4";
import forest from "../../../server/sample/media/clips/c05-low.mp4";
import { Example } from "../example";
import styles from "./videos.module.css";

const videos = { Sea: sea, Forest: forest, "Doesn't load": "/missing.mp4" };
const addresses = Object.values(videos);

function Video({ url }: { url: string }) {
  const others = addresses.filter((other) => other !== url);
  const { player, hasFailed, retry } = useVideoPlayer(url, others, true);
  useEffect(() => {
    player?.setVolume(0);
    void player?.play();
    return () => player?.element.pause();
  }, [player]);
  return (
    <div className={styles.video}>
      <VideoView player={player} isWatched />
      <PlayProgress player={player} />
      {hasFailed && (
        <button type="button" onClick={retry}>
          It can't be played. Try again
        </button>
      )}
    </div>
  );
}

export default function Videos() {
  const [url, show] = useState(sea);
  return (
    <Example title="One at a time; the others get ready meanwhile">
      <Video url={url} />
      {Object.entries(videos).map(([name, video]) => (
        <button key={name} type="button" aria-pressed={video === url} onClick={() => show(video)}>
          {name}
        </button>
      ))}
    </Example>
  );
}
