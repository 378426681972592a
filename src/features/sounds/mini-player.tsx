import IconPlayerSkipBackFilled from "@tabler/icons-react/icons/IconPlayerSkipBackFilled";
import IconPlayerSkipForwardFilled from "@tabler/icons-react/icons/IconPlayerSkipForwardFilled";
import IconX from "@tabler/icons-react/icons/IconX";
import type { Sound } from "~/data/music/music";
import { IconButton } from "~/ui/buttons/icon-button";
import { useNotifier } from "~/ui/hooks/use-notifier";
import { useHiddenShortcuts } from "~/ui/navigation/use-hidden-shortcuts";
import { PreviewButton } from "~/ui/sounds/preview-button";
import { SeekBar } from "~/ui/sounds/seek-bar";
import { SoundNames } from "~/ui/sounds/sound-cover";
import type { SoundPreview } from "~/ui/sounds/sound-preview";
import styles from "./sounds.module.css";
import { text } from "./texts";

interface MiniPlayerProps {
  preview: SoundPreview;
  /** The sound so many places further on in the list. */
  beside: (sound: Sound, step: 1 | -1) => Sound | undefined;
}

/** Shows what plays while the list is looked through, and leads to the sounds beside it. */
export function MiniPlayer({ preview, beside }: MiniPlayerProps) {
  const { sound } = useNotifier(preview.state);
  useHiddenShortcuts(sound !== null);
  if (!sound) return null;
  const [before, after] = [beside(sound, -1), beside(sound, 1)];
  return (
    <section className={styles.miniPlayer} aria-label={text("Now playing")}>
      <PreviewButton sound={sound} preview={preview} size={52} />
      <div>
        <SoundNames name={sound.musicName} artist={sound.artistName} />
        <SeekBar preview={preview} length={sound.duration ?? 0} />
      </div>
      {before && (
        <IconButton name={text("Previous")} onClick={() => void preview.toggle(before)}>
          <IconPlayerSkipBackFilled size={20} />
        </IconButton>
      )}
      {after && (
        <IconButton name={text("Next")} onClick={() => void preview.toggle(after)}>
          <IconPlayerSkipForwardFilled size={20} />
        </IconButton>
      )}
      <IconButton name={text("Close")} onClick={() => preview.close()}>
        <IconX size={20} />
      </IconButton>
    </section>
  );
}
