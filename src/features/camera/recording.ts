import { Notifier } from "~/core/notifier";
import { wait } from "~/core/wait";
import type { Span } from "~/media/composition";
import type { Player } from "~/media/player";

export interface RecordingState {
  readonly seconds: number;
  readonly isPaused: boolean;
}

export interface Recorded {
  readonly file: File;
  /** The seconds that were heard of what played along. */
  readonly played: Span;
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
/** Seconds until the clock of a player goes evenly. */
const runUp = 0.05;

/** A video while it is being recorded. A player plays along, and pauses with it. */
export class Recording {
  readonly state = new Notifier<RecordingState>({ seconds: 0, isPaused: false });
  /** Resolves at its end, whoever brings it about; with null where nothing was recorded. */
  readonly ended: Promise<Recorded | null>;
  readonly #recorder: MediaRecorder;
  readonly #player: Player | null;
  #clock: ReturnType<typeof setInterval> | undefined;
  #playedFrom = 0;
  /** What was recorded up to the last pause, and since when it goes on. */
  #before = 0;
  #since = 0;

  constructor(
    tracks: readonly MediaStreamTrack[],
    player: Player | null,
    readonly longest: number,
  ) {
    const mimeType = formats.find((format) => MediaRecorder.isTypeSupported(format));
    this.#recorder = new MediaRecorder(new MediaStream([...tracks]), {
      mimeType,
      videoBitsPerSecond: bitsPerSecond,
    });
    this.#player = player;
    const parts: Blob[] = [];
    this.#recorder.ondataavailable = ({ data }) => parts.push(data);
    this.ended = new Promise((resolve) => {
      this.#recorder.onstop = () => {
        clearInterval(this.#clock);
        this.#player?.element.pause();
        const type = this.#recorder.mimeType.split(";", 1)[0]!;
        const file = new File(parts, `video-${Date.now()}.${type.slice("video/".length)}`, { type });
        const played = [this.#playedFrom, this.#playedFrom + this.state.value.seconds] as const;
        resolve(file.size > 0 ? { file, played } : null);
      };
    });
  }

  async start(): Promise<void> {
    if (this.#player) {
      this.#playedFrom = await playTo(this.#player, this.#player.element.currentTime + runUp);
    }
    // In parts, so that a long one doesn't have to fit into memory at its end.
    this.#recorder.start(1000);
    this.#since = performance.now();
    this.#clock = setInterval(() => this.#tick(), 100);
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
    if (this.#player) {
      const second = this.#playedFrom + this.#before;
      this.#player.element.currentTime = second - runUp;
      await playTo(this.#player, second);
    }
    // It may have been ended meanwhile.
    if (this.#recorder.state !== "paused") return this.#player?.element.pause();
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
}

/** Plays until a second is reached, and gives the one that is. */
async function playTo(player: Player, second: number): Promise<number> {
  const { element } = player;
  const isPlaying = await player.play();
  const latest = performance.now() + 1000;
  while (isPlaying && element.currentTime < second && performance.now() < latest) await wait(0.004);
  return element.currentTime;
}
