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

interface SoundPartProps {
  file: Blob;
  /** The part shown first. */
  start?: Span;
  onChosen: (part: Span) => void;
}

const fromBegin: Span = [0, longest];

/** Plays a part of a sound over and over, while the user looks for the right one. */
export function SoundPart({ file, start = fromBegin, onChosen }: SoundPartProps) {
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
        const [from, to] = start;
        playing.current = [from, Math.min(to, from + longest, duration)];
        setLength(duration);
        setPart(playing.current);
        player.element.currentTime = from;
        return player.play();
      })
      .catch(() => {});
    return () => player.dispose();
  }, [file, start]);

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
