import { useEffect, useRef, useState } from "react";
import type { Span } from "~/media/composition";
import { Player } from "~/media/player";
import { PillButton } from "~/ui/buttons/action-buttons";
import { SpanSlider } from "~/ui/controls/span-slider/span-slider";
import styles from "./sound-picker.module.css";
import { SoundWaves } from "./sound-waves";
import { text } from "./texts";

const shortest = 10;
const longest = 60;

/** Plays a part of a sound over and over, while the user looks for the right one. */
export function SoundPart({ file, onChosen }: { file: Blob; onChosen: (part: Span) => void }) {
  const [media, setMedia] = useState<HTMLMediaElement | null>(null);
  const [length, setLength] = useState(0);
  const [part, setPart] = useState<Span>([0, 0]);
  const playing = useRef(part);

  useEffect(() => {
    const player = new Player(file);
    player.pauseWithApp();
    setMedia(player.element);
    const repeat = () => {
      const [from, to] = playing.current;
      if (to > from && (player.element.currentTime >= to || player.element.ended)) {
        player.element.currentTime = from;
        void player.play();
      }
    };
    player.on("timeupdate", repeat);
    player.on("ended", repeat);
    player
      .reach("loadedmetadata")
      .then(() => {
        const { duration } = player.element;
        playing.current = [0, Math.min(longest, duration)];
        setLength(duration);
        setPart(playing.current);
        return player.play();
      })
      .catch(() => {});
    return () => player.dispose();
  }, [file]);

  const letGo = () => {
    playing.current = part;
    media!.currentTime = part[0];
  };
  if (!length) return <div className={styles.fetching} />;
  return (
    <div className={styles.part}>
      <SpanSlider
        range={[0, length]}
        shortest={Math.min(shortest, length)}
        longest={longest}
        value={part}
        onChange={setPart}
        onLetGo={letGo}
        clock={media}
      >
        <SoundWaves file={file} />
      </SpanSlider>
      <PillButton filled onClick={() => onChosen(part)}>
        {text("Use this song")}
      </PillButton>
    </div>
  );
}
