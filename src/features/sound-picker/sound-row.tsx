import IconMusic from "@tabler/icons-react/icons/IconMusic";
import IconPlayerPauseFilled from "@tabler/icons-react/icons/IconPlayerPauseFilled";
import IconPlayerPlayFilled from "@tabler/icons-react/icons/IconPlayerPlayFilled";
import { useEffect, useEffectEvent, useState } from "react";
import { clockTime } from "~/core/clock-time";
import { showToast } from "~/core/toast";
import type { Soundtrack } from "~/data/creation/soundtracks";
import type { AddedSound } from "~/media/draft-item";
import { RemoteImage } from "~/ui/image/remote-image";
import { PercentRing } from "~/ui/loading/percent-ring";
import { soundFile } from "./sound-file";
import { SoundPart } from "./sound-part";
import styles from "./sound-picker.module.css";
import { text } from "./texts";

interface SoundRowProps {
  sound: Soundtrack;
  isOpen: boolean;
  onToggle: () => void;
  onChosen: (sound: AddedSound) => void;
}

/** One sound. A tap plays it, and shows how to use it or a part of it. */
export function SoundRow({ sound, isOpen, onToggle, onChosen }: SoundRowProps) {
  return (
    <>
      <button type="button" className={styles.sound} aria-expanded={isOpen} onClick={onToggle}>
        <span className={styles.cover}>
          {sound.coverUrl ? <RemoteImage url={sound.coverUrl} fit="cover" /> : <IconMusic size={24} />}
          <span>{isOpen ? <IconPlayerPauseFilled size={22} /> : <IconPlayerPlayFilled size={22} />}</span>
        </span>
        <span className={styles.names}>
          <b dir="auto">{sound.name}</b>
          <span dir="auto">{sound.artist}</span>
        </span>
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

function OpenSound({ sound, onFailed, onChosen }: OpenSoundProps) {
  const [share, setShare] = useState(0);
  const [file, setFile] = useState<Blob | null>(null);
  const fetchFile = useEffectEvent(async (signal: AbortSignal) => {
    const found = await soundFile(sound, { signal, onProgress: (percent) => setShare(percent / 100) });
    if (signal.aborted) return;
    setFile(found);
    if (found) return;
    showToast(text("The sound couldn’t be downloaded. Please try again."));
    onFailed();
  });
  useEffect(() => {
    const leaving = new AbortController();
    void fetchFile(leaving.signal);
    return () => leaving.abort();
  }, []);
  return file ? (
    <SoundPart file={file} onChosen={(part) => onChosen({ title: sound.name ?? "", file, part })} />
  ) : (
    <div className={styles.fetching}>
      <PercentRing value={share} size={40} lineWidth={4} track="var(--chip)" />
    </div>
  );
}
