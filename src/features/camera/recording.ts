import { Notifier } from "~/core/notifier";
import type { Span } from "~/media/composition";
import type { AddedSound } from "~/media/draft-item";
import { Player } from "~/media/player";
import { onPaused } from "~/platform/life-cycle";

export interface RecordingState {
  readonly seconds: number;
  readonly isPaused: boolean;
}

export interface Recorded {
  readonly file: File;
  /** The sound that played along, from where it began. */
  readonly sound: AddedSound | null;
}

/** What this browser records, the best first. Players and servers like the first ones more. */
const formats = [
  "video/mp4;codecs=avc1.640028,mp4a.40.2",
  "video/mp4;codecs=avc1.42E01F,mp4a.40.2",
  "video/mp4;codecs=avc1.42E01F,opus",
  "video/mp4",
  "video/webm;codecs=vp8,opus",
  "video/webm",
];

const bitsPerSecond = 6_000_000;

/** A video while it is being recorded. With a sound, that plays along and is heard in place of the microphone. */
export class Recording {
  readonly state = new Notifier<RecordingState>({ seconds: 0, isPaused: false });
  /** Resolves at its end, whoever brings it about; with null where nothing was recorded. */
  readonly ended: Promise<Recorded | null>;
  readonly #recorder: MediaRecorder;
  readonly #sound: AddedSound | null;
  readonly #player: Player | null;
  readonly #endings: (() => void)[] = [];
  #soundFrom = 0;
  /** What was recorded up to the last pause, and since when it goes on. */
  #before = 0;
  #since = 0;

  constructor(
    tracks: readonly MediaStreamTrack[],
    sound: AddedSound | null,
    readonly longest: number,
  ) {
    const mimeType = formats.find((format) => MediaRecorder.isTypeSupported(format));
    this.#recorder = new MediaRecorder(new MediaStream([...tracks]), {
      mimeType,
      videoBitsPerSecond: bitsPerSecond,
    });
    this.#sound = sound;
    this.#player = sound && new Player(sound.file);
    const parts: Blob[] = [];
    this.#recorder.ondataavailable = ({ data }) => parts.push(data);
    this.ended = new Promise((resolve) => {
      this.#recorder.onstop = () => {
        for (const end of this.#endings) end();
        this.#player?.dispose();
        const type = this.#recorder.mimeType.split(";", 1)[0]!;
        const file = new File(parts, `video-${Date.now()}.${type.slice("video/".length)}`, { type });
        resolve(file.size > 0 ? { file, sound: this.#heard() } : null);
      };
    });
  }

  async start(): Promise<void> {
    if (this.#player) {
      this.#player.element.currentTime = this.#sound!.part[0];
      await this.#player.play();
      this.#soundFrom = this.#player.element.currentTime;
    }
    // In parts, so that a long one doesn't have to fit into memory at its end.
    this.#recorder.start(1000);
    this.#since = performance.now();
    const clock = setInterval(() => this.#tick(), 100);
    this.#endings.push(
      () => clearInterval(clock),
      // A call comes in, or another app is opened: what there is stays.
      onPaused(() => this.pause()),
    );
  }

  pause(): void {
    if (this.#recorder.state !== "recording") return;
    this.#recorder.pause();
    this.#player?.element.pause();
    this.#before = this.#seconds;
    this.state.set({ seconds: this.#before, isPaused: true });
  }

  async resume(): Promise<void> {
    if (this.#recorder.state !== "paused") return;
    await this.#player?.play();
    this.#recorder.resume();
    this.#since = performance.now();
    this.state.set({ seconds: this.#before, isPaused: false });
  }

  finish(): void {
    if (this.#recorder.state !== "inactive") this.#recorder.stop();
  }

  get #seconds(): number {
    return this.#before + (performance.now() - this.#since) / 1000;
  }

  #tick(): void {
    if (this.#recorder.state !== "recording") return;
    this.state.set({ seconds: Math.min(this.#seconds, this.longest), isPaused: false });
    if (this.#seconds >= this.longest) this.finish();
  }

  #heard(): AddedSound | null {
    if (!this.#sound) return null;
    const { seconds } = this.state.value;
    const part: Span = [this.#soundFrom, this.#soundFrom + seconds];
    return { ...this.#sound, part };
  }
}
