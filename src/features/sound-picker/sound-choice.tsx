import { useEffect, useEffectEvent, useState } from "react";
import { clockTime } from "~/core/clock-time";
import { showToast } from "~/core/toast";
import type { Soundtrack } from "~/data/creation/soundtracks";
import type { AddedSound } from "~/media/draft-item";
import { PercentRing } from "~/ui/loading/percent-ring";
import { SoundCover, SoundNames } from "~/ui/sounds/sound-cover";
import { soundFile } from "./sound-file";
import { SoundPart } from "./sound-part";
import styles from "./sound-picker.module.css";
import { text } from "./texts";

interface SoundChoiceProps {
  sound: Soundtrack;
  isOpen: boolean;
  onToggle: () => void;
  onChosen: (sound: AddedSound) => void;
}

/** One sound. A tap plays it, and shows how to use it or a part of it. */
export function SoundChoice({ sound, isOpen, onToggle, onChosen }: SoundChoiceProps) {
  return (
    <>
      <button type="button" className={styles.sound} aria-expanded={isOpen} onClick={onToggle}>
        <SoundCover url={sound.coverUrl} size={56} is={isOpen ? "playing" : "paused"} />
        <SoundNames name={sound.name} artist={sound.artist} />
        <span className={styles.length}>{clockTime(sound.duration ?? 0)}</span>
      </button>
      {isOpen && <OpenSound sound={sound} onFailed={onToggle} onChosen={onChosen} />}
    </>
  );
}

interface OpenSoundProps {
  sound: Soundtrack;
  onFailed: () => void;
  onChosen: (sound: AddedSound) => void;
}

/** Under the last song in sight it would open out of sight. */
const bringIntoView = (place: HTMLElement | null) =>
  place?.scrollIntoView({ behavior: "smooth", block: "nearest" });

function OpenSound({ sound, onFailed, onChosen }: OpenSoundProps) {
  const { name, soundUrl } = sound;
  const [share, setShare] = useState(0);
  const [file, setFile] = useState<Blob | null>(null);
  const fetchFile = useEffectEvent(async (signal: AbortSignal) => {
    const found = await soundFile(soundUrl, {
      signal,
      onProgress: setShare,
    });
    if (signal.aborted) return;
    setFile(found);
    if (found) return;
    showToast(text("The song couldn’t be downloaded. Please try again."));
    onFailed();
  });
  useEffect(() => {
    const leaving = new AbortController();
    void fetchFile(leaving.signal);
    return () => leaving.abort();
  }, []);
  return file ? (
    <SoundPart file={file} onChosen={(part) => onChosen({ title: name ?? "", file, part })} />
  ) : (
    <div ref={bringIntoView} className={styles.fetching}>
      <PercentRing value={share} size={40} lineWidth={4} track="var(--chip)" />
    </div>
  );
}
