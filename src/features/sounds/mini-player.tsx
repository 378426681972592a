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
import { type SoundPreview, songOf } from "~/ui/sounds/sound-preview";
import styles from "./sounds.module.css";
import { text } from "./texts";

interface MiniPlayerProps {
  preview: SoundPreview;
  sounds: readonly Sound[];
}

/** Shows what plays while the list is looked through, and leads to the sounds beside it. */
export function MiniPlayer({ preview, sounds }: MiniPlayerProps) {
  const { id } = useNotifier(preview.state);
  const place = sounds.findIndex(({ musicId }) => musicId === id);
  const [sound, before, after] = [sounds[place], sounds[place - 1], sounds[place + 1]];
  useHiddenShortcuts(sound !== undefined);
  if (!sound) return null;
  return (
    <section className={styles.miniPlayer} aria-label={text("Now playing")}>
      <PreviewButton sound={sound} preview={preview} size={52} />
      <div>
        <SoundNames name={sound.musicName} artist={sound.artistName} />
        <SeekBar preview={preview} id={sound.musicId} length={sound.duration ?? 0} />
      </div>
      {before && (
        <IconButton name={text("Previous")} onClick={() => void preview.toggle(songOf(before))}>
          <IconPlayerSkipBackFilled size={20} />
        </IconButton>
      )}
      {after && (
        <IconButton name={text("Next")} onClick={() => void preview.toggle(songOf(after))}>
          <IconPlayerSkipForwardFilled size={20} />
        </IconButton>
      )}
      <IconButton name={text("Close")} onClick={() => preview.close()}>
        <IconX size={20} />
      </IconButton>
    </section>
  );
}
