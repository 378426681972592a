/*
 * Plays one video out of three, with buttons to choose, pause and mute, and one that opens the
 * chosen video on a screen of its own. `Videos` holds the chosen address and passes it to `Video`,
 * which gets a player for it and names the other addresses as well. Whether it plays is state of
 * `Video`, which the buttons and the player both change.
 */
import { useState } from "react";
import { Content } from "~/data/posts/post";
import { MediaFrame } from "~/ui/media/media-frame";
import { MuteButton } from "~/ui/media/mute-button";
import { PlayProgress } from "~/ui/media/play-progress";
import { SingleVideo } from "~/ui/media/single-video";
import { usePlaying } from "~/ui/media/use-playing";
import { useVideoPlayer } from "~/ui/media/use-video-player";
import { VideoView } from "~/ui/media/video-view";
import { openScreen } from "~/ui/navigation/navigation";
import { Screen } from "~/ui/navigation/screen";
import sea from "../../../server/sample/media/clips/c02-low.mp4";
import forest from "../../../server/sample/media/clips/c05-low.mp4";
import { Example } from "../example";
import { picture } from "../samples";
import styles from "./videos.module.css";

/**
 * The last address is there to fail, which brings up the button to try again.
 */
const videos = { Sea: sea, Forest: forest, "Doesn't load": "/missing.mp4" };
const wide = Content.create({ displayWidth: 16, displayHeight: 9 });
const addresses = Object.values(videos);

function Video({ url }: { url: string }) {
  // With the sea chosen, this leaves the forest and the missing video.
  const others = addresses.filter((other) => other !== url);
  const { player, hasFailed, retry } = useVideoPlayer(url, others, true);
  // `Video` has no key, so this state isn't reset when another address is chosen.
  const [plays, setPlays] = useState(true);
  usePlaying(player, {
    plays,
    // Both callbacks bring the state back in line with the player, so that the button says "Play"
    // once playback has stopped or ended.
    onStopped: () => setPlays(false),
    onEnded: () => setPlays(false),
  });
  return (
    <>
      <div className={styles.video}>
        <MediaFrame content={wide} picture={picture(4)}>
          <VideoView player={player} isWatched />
        </MediaFrame>
        <PlayProgress player={player} />
        {hasFailed && (
          <button type="button" onClick={retry}>
            It can't be played. Try again
          </button>
        )}
      </div>
      <MuteButton player={player} />
      <button type="button" onClick={() => setPlays(!plays)}>
        {plays ? "Pause" : "Play"}
      </button>
    </>
  );
}

/**
 * `SingleVideo` gets just the address; the player and the state of `Video` aren't handed over.
 */
const openSingle = (url: string) =>
  openScreen(
    <Screen title="Video">
      <SingleVideo url={url} />
    </Screen>,
  );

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
      <button type="button" onClick={() => openSingle(url)}>
        By itself
      </button>
    </Example>
  );
}
