import { Notifier } from "~/core/notifier";
import { noAnswer } from "~/core/outcome";
import { showFailure } from "~/core/toast";
import { type Sound, soundUrl } from "~/data/music/music";
import { Player } from "~/media/player";

interface PreviewState {
  /** The sound that was chosen last; null where none is. */
  sound: Sound | null;
  is: "loading" | "playing" | "paused";
}

const loudness = 0.5;

/** Plays the sounds of a list or page, one at a time. */
export class SoundPreview {
  readonly state = new Notifier<PreviewState>({ sound: null, is: "paused" });
  #player: Player | null = null;

  /** `following` names the sound to go on with at the end of one. */
  constructor(readonly following: (sound: Sound) => Sound | undefined = () => undefined) {}

  /** Where it stands, and how long the sound is. */
  get element(): HTMLMediaElement | null {
    return this.#player?.element ?? null;
  }

  /** Plays a sound, or pauses it where it plays. The user is told where it can't be reached. */
  async toggle(sound: Sound): Promise<void> {
    const { is, sound: current } = this.state.value;
    if (sound.musicId !== current?.musicId || !this.#player) return this.#begin(sound);
    if (is === "playing") this.pause();
    else if (is === "paused") await this.#player.play();
  }

  pause(): void {
    this.element?.pause();
  }

  /** Ends it, and forgets the sound. */
  close(): void {
    this.#player?.dispose();
    this.#player = null;
    if (this.state.value.sound) this.state.set({ sound: null, is: "paused" });
  }

  async #begin(sound: Sound): Promise<void> {
    this.#player?.dispose();
    const player = new Player(soundUrl(sound) ?? "");
    this.#player = player;
    this.state.set({ sound, is: "loading" });
    player.setVolume(loudness);
    player.pauseWithApp();
    const { element } = player;
    const tell = () => {
      if (this.#player === player) this.state.set({ sound, is: element.paused ? "paused" : "playing" });
    };
    element.addEventListener("ended", () => {
      const next = this.#player === player && this.following(sound);
      if (next) void this.#begin(next);
    });
    try {
      await player.reach("loadedmetadata");
      element.addEventListener("play", tell);
      element.addEventListener("pause", tell);
      await player.play();
      tell();
    } catch {
      // Another sound may have been chosen meanwhile, or none.
      if (this.#player !== player) return;
      player.dispose();
      this.#player = null;
      this.state.set({ sound, is: "paused" });
      showFailure(noAnswer);
    }
  }
}
