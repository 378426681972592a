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

/** What browsers record, the best first. Players and servers like the first ones more. */
const formats = [
  "video/mp4;codecs=avc1.640028,mp4a.40.2",
  "video/mp4;codecs=avc1.42E01F,mp4a.40.2",
  "video/mp4;codecs=avc1.42E01F,opus",
  "video/mp4",
  "video/webm;codecs=vp8,opus",
  "video/webm",
];

/** Firefox writes nothing where a coder is named for a sound that isn't there. */
const formatOf = (tracks: readonly MediaStreamTrack[]): string | undefined =>
  formats
    .map((format) => (tracks.some(({ kind }) => kind === "audio") ? format : format.replace(/,.*/, "")))
    .find((format) => MediaRecorder.isTypeSupported(format));

const bitsPerSecond = 6_000_000;
/** Seconds that a player plays before a recording begins with it. */
const runUp = 0.12;
/** Seconds that are heard once more before a recording goes on. Meanwhile it shows how busy the phone is. */
const leadIn = 0.4;
/** Seconds until the clock of a player that has begun to play is exact. */
const settled = 0.5;
/** Seconds from what camera and microphone take in to the recorder, on most phones. Browsers don't tell. */
const takenInLate = 0.07;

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
  /** The latest tap on "Continue", until somebody pauses or ends it again. */
  #going: object | null = null;

  constructor(
    tracks: readonly MediaStreamTrack[],
    player: Player | null,
    readonly longest: number,
    /** Width by height: it stays as it is when the phone is turned. */
    readonly shape: number,
  ) {
    this.#recorder = new MediaRecorder(new MediaStream([...tracks]), {
      mimeType: formatOf(tracks),
      videoBitsPerSecond: bitsPerSecond,
    });
    this.#player = player;
    const parts: Blob[] = [];
    this.#recorder.ondataavailable = ({ data }) => parts.push(data);
    this.ended = new Promise((resolve) => {
      this.#recorder.onstop = () => {
        clearInterval(this.#clock);
        this.#going = null;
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
    const lookUp = () => {
      if (element && this.#before === 0) this.#playedFrom = element.currentTime - this.#seconds;
    };
    lookUp();
    setTimeout(lookUp, settled * 1000);
    this.#clock = setInterval(() => this.#tick(), 100);
  }

  pause(): void {
    if (this.#recorder.state === "inactive" || this.state.value.isPaused) return;
    if (this.#recorder.state === "recording") {
      this.#before = this.#seconds;
      this.#recorder.pause();
    }
    this.#going = null;
    this.#player?.element.pause();
    this.state.set({ seconds: this.#before, isPaused: true });
  }

  async resume(): Promise<void> {
    if (this.#recorder.state !== "paused" || !this.state.value.isPaused) return;
    const going = {};
    this.#going = going;
    this.state.set({ seconds: this.#before, isPaused: false });
    if (this.#player) await playFrom(this.#player, this.#playedFrom + this.#before);
    if (this.#going !== going) return;
    this.#recorder.resume();
    this.#since = performance.now();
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

/** Comes back at the moment when the player reaches a second. A very busy phone misses it, and tries again. */
async function playFrom(player: Player, second: number): Promise<void> {
  for (let tries = 0; tries < 4; tries++) {
    player.element.currentTime = second - leadIn;
    if (await playTo(player, second)) return;
  }
}

/**
 * Plays until a second is reached, and tells whether it comes back in time. At the end the page stands still for as long
 * as the phone has last kept it waiting: nothing can come between then.
 */
async function playTo(player: Player, second: number): Promise<boolean> {
  const { element } = player;
  if (!(await player.play())) return true;
  const latest = performance.now() + 2000;
  const begin = element.currentTime;
  const left = () => (second - element.currentTime) * 1000;
  let longestWait = 5;
  while (element.currentTime === begin || left() > 1.5 * longestWait) {
    const before = performance.now();
    // Somebody has paused it, or it doesn't come on.
    if (element.paused || before > latest) return true;
    await wait(0.004);
    longestWait = Math.max(longestWait, performance.now() - before);
  }
  const due = performance.now() + left();
  while (performance.now() < due);
  return performance.now() < due + 10;
}
