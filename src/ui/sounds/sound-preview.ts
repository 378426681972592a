import { Notifier } from "~/core/notifier";
import { noAnswer } from "~/core/outcome";
import { showFailure } from "~/core/toast";
import { type Sound, soundUrl } from "~/data/music/music";
import { Player } from "~/media/player";
import { onPaused } from "~/platform/life-cycle";

/** Something to hear: a song, a voice message. */
export interface Audible {
  readonly id: string;
  /** Its address, or the sound itself. */
  readonly source: string | Blob;
}

export const songOf = (sound: Sound): Audible => ({
  id: sound.musicId ?? "",
  source: soundUrl(sound) ?? "",
});

interface PreviewState {
  /** What was chosen last; null where nothing is. */
  id: string | null;
  is: "loading" | "playing" | "paused";
}

/** Plays the sounds of a list or page, one at a time. It says so itself where one can't be heard. */
export class SoundPreview {
  readonly state = new Notifier<PreviewState>({ id: null, is: "paused" });
  #player: Player | null = null;

  /** `following` names the sound to go on with at the end of one. Music plays at half the loudness, voices at all of it. */
  constructor(
    readonly following: (id: string) => Audible | undefined = () => undefined,
    readonly loudness = 0.5,
  ) {}

  /** Where it stands, and how long the sound is. */
  get element(): HTMLMediaElement | null {
    return this.#player?.element ?? null;
  }

  /** Plays a sound, or pauses it where it plays. The user is told where it can't be reached. */
  async toggle(sound: Audible): Promise<void> {
    const { is, id } = this.state.value;
    if (sound.id !== id || !this.#player) return this.#begin(sound);
    if (is === "paused") await this.#player.play();
    else this.pause();
  }

  /** What is only loading stays silent, too. */
  pause(): void {
    const { id, is } = this.state.value;
    if (is !== "loading") this.element?.pause();
    else {
      this.#end();
      // It stays the chosen one, to be tried again.
      this.state.set({ id, is: "paused" });
    }
  }

  /** Ends it, and forgets the sound. */
  close(): void {
    this.#end();
    if (this.state.value.id !== null) this.state.set({ id: null, is: "paused" });
  }

  #end(): void {
    this.#player?.dispose();
    this.#player = null;
  }

  async #begin({ id, source }: Audible): Promise<void> {
    this.#end();
    const player = new Player(source);
    this.#player = player;
    this.state.set({ id, is: "loading" });
    player.setVolume(this.loudness);
    const { element } = player;
    // It stays silent when the app is back.
    player.endWith(onPaused(() => this.pause()));
    const tell = () => {
      if (this.#player === player) this.state.set({ id, is: element.paused ? "paused" : "playing" });
    };
    player.on("ended", () => {
      if (this.#player !== player) return;
      const next = this.following(id);
      if (next) void this.#begin(next);
      else element.currentTime = 0;
    });
    try {
      await player.reach("loadedmetadata");
      player.on("play", tell);
      player.on("pause", tell);
      await player.play();
      tell();
    } catch {
      // Another sound may have been chosen meanwhile, or none.
      if (this.#player !== player) return;
      this.pause();
      showFailure(noAnswer);
    }
  }
}
