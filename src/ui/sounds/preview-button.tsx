import { coverUrl, type Sound } from "~/data/music/music";
import { useNotifier } from "../hooks/use-notifier";
import { text } from "../texts";
import { SoundCover } from "./sound-cover";
import { type SoundPreview, songOf } from "./sound-preview";

interface PreviewButtonProps {
  sound: Sound;
  preview: SoundPreview;
  size: number;
}

/** The cover of a sound. A tap plays it, and another one pauses it. */
export function PreviewButton({ sound, preview, size }: PreviewButtonProps) {
  const { id, is } = useNotifier(preview.state);
  const state = id === sound.musicId ? is : "paused";
  const name = sound.musicName ?? "";
  return (
    <button
      type="button"
      aria-label={state === "paused" ? text("Play {name}", { name }) : text("Pause {name}", { name })}
      onClick={() => void preview.toggle(songOf(sound))}
    >
      <SoundCover url={coverUrl(sound)} size={size} is={state} />
    </button>
  );
}
