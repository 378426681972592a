import { onPaused, onResumed } from "./life-cycle";

export interface AudioPlayer {
  /** Plays, pauses and tells how far it is. */
  readonly audio: HTMLAudioElement;
  /** Silences it for good. */
  close(): void;
}

/**
 * Opens a sound, ready to play; rejects when it can't be played. With `pausesWithApp` it is silent while the app is
 * away, and goes on afterwards if it was playing.
 */
export async function openAudio(source: Blob | string, pausesWithApp = false): Promise<AudioPlayer> {
  const address = typeof source === "string" ? source : URL.createObjectURL(source);
  const audio = new Audio(address);
  let wasPlaying = false;
  const endings = pausesWithApp
    ? [
        onPaused(() => {
          wasPlaying = !audio.paused;
          audio.pause();
        }),
        onResumed(() => {
          if (wasPlaying) void audio.play();
          wasPlaying = false;
        }),
      ]
    : [];
  const close = () => {
    for (const end of endings) end();
    audio.pause();
    audio.removeAttribute("src");
    if (address !== source) URL.revokeObjectURL(address);
  };
  try {
    await new Promise((resolve, reject) => {
      audio.addEventListener("canplay", resolve, { once: true });
      audio.addEventListener("error", () => reject(audio.error), { once: true });
    });
  } catch (error) {
    close();
    throw error;
  }
  return { audio, close };
}
