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
/** Seconds from what camera and microphone take in to the recorder, on most phones. Browsers don't tell. */
const takenInLate = 0.05;
/**
 * Seconds that the page stands still before a recording goes on with its player: nothing else can come between the two
 * then. A busy phone may miss the moment all the same, and tries again.
 */
const heldUp = [0.04, 0.1, 0.2, 0.4];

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
        const from = Math.max(0, this.#playedFrom - takenInLate);
        const played = [from, from + this.state.value.seconds] as const;
        resolve(file.size > 0 ? { file, played } : null);
      };
    });
  }

  async start(): Promise<void> {
    const element = this.#player?.element;
    if (element) await playTo(this.#player!, element.currentTime + runUp);
    // In parts, so that a long one doesn't have to fit into memory at its end.
    this.#recorder.start(1000);
    // That may have taken a while.
    this.#since = performance.now();
    this.#playedFrom = element?.currentTime ?? 0;
    this.#clock = setInterval(() => this.#tick(), 100);
  }

  pause(): void {
    if (this.#recorder.state !== "recording") return;
    this.#before = this.#seconds;
    this.#recorder.pause();
    this.#player?.element.pause();
    this.state.set({ seconds: this.#before, isPaused: true });
  }

  async resume(): Promise<void> {
    if (this.#recorder.state !== "paused") return;
    if (this.#player) await playFrom(this.#player, this.#playedFrom + this.#before);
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

/** Comes back at the moment when the player reaches a second. */
async function playFrom(player: Player, second: number): Promise<void> {
  for (const seconds of heldUp) {
    player.element.currentTime = second - seconds - runUp;
    if (await playTo(player, second, seconds)) return;
  }
}

/** Plays until a second is reached, and tells whether it comes back in time. For the last of it the page stands still. */
async function playTo(player: Player, second: number, heldUp = 0): Promise<boolean> {
  const left = () => second - player.element.currentTime;
  const latest = performance.now() + 1000;
  if (!(await player.play())) return true;
  while (left() > heldUp && performance.now() < latest) await wait(Math.max(0.004, left() - heldUp));
  const last = left();
  if (last < 0 || last > heldUp) return false;
  const due = performance.now() + last * 1000;
  while (performance.now() < due);
  return performance.now() < due + 10;
}
