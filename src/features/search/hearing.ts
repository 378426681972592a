import { Notifier } from "~/core/notifier";
import type { Failure } from "~/core/outcome";
import type { SoundPage } from "~/data/music/music";
import { search } from "~/data/search/search";
import { SoundRecorder } from "~/media/sound-recorder";
import { cutSound } from "~/media/sounds";
import { reportSearch } from "~/ui/lists/finding";

/** The seconds after which all that was heard is sent. A longer piece may be known where a shorter wasn't. */
const sentAt = [6, 12, 18];
const longest = 21;
const shortest = 5;

/** What has come of it so far. */
export type Heard =
  | { is: "silent" }
  | { is: "listening"; seconds: number }
  | { is: "searching" }
  | { is: "found"; page: SoundPage }
  | { is: "unknown" }
  | { is: "failed"; failure: Failure };

/** Listens to the music around the phone until its name is known. One of these is one recording. */
export class Hearing {
  readonly state = new Notifier<Heard>({ is: "silent" });
  readonly #left = new AbortController();
  #recorder: SoundRecorder | null = null;
  #clock: ReturnType<typeof setInterval> | undefined;
  #since = 0;
  #sent = 0;
  /** Pieces whose answer is still to come. */
  #waiting = 0;
  /** The last piece that was sent, for another try. */
  #piece: File | null = null;
  #failure: Failure | null = null;

  /** False where the microphone is kept from the app. */
  async start(): Promise<boolean> {
    const recorder = await SoundRecorder.open();
    // The browser may have asked the user, whose finger has left since.
    if (!recorder) this.close();
    else if (this.#left.signal.aborted) recorder.stop();
    else {
      this.#recorder = recorder;
      this.#since = performance.now();
      this.#clock = setInterval(() => this.#tick(), 250);
      this.#tick();
    }
    return recorder !== null;
  }

  /** False where it was too short to know anything by. */
  finish(): boolean {
    const { value } = this.state;
    // The music may have been known before the finger left.
    const isOver = this.#left.signal.aborted || (value.is !== "silent" && value.is !== "listening");
    if (isOver) return true;
    if (value.is === "silent" || value.seconds < shortest) {
      this.close();
      return false;
    }
    if (this.#sent === 0) void this.#send(value.seconds);
    this.#stopListening();
    this.#settle();
    return true;
  }

  /** Sends the last piece once more. */
  retry(): void {
    this.state.set({ is: "searching" });
    this.#waiting++;
    void this.#identify(this.#piece!);
  }

  close(): void {
    this.#left.abort();
    this.#stopListening();
    this.#piece = null;
    this.state.set({ is: "silent" });
  }

  #stopListening(): void {
    clearInterval(this.#clock);
    this.#recorder?.stop();
    this.#recorder = null;
  }

  #tick(): void {
    const seconds = Math.floor((performance.now() - this.#since) / 1000);
    this.state.set({ is: "listening", seconds });
    if (seconds >= sentAt[this.#sent]!) void this.#send(seconds);
    // Another app may take the microphone away.
    if (seconds >= longest || !this.#recorder!.isRecording) this.finish();
  }

  async #send(seconds: number): Promise<void> {
    this.#sent++;
    this.#waiting++;
    const { signal } = this.#left;
    const heard = await this.#recorder!.soFar();
    // What can't be turned into the usual form is sent as it was recorded.
    const piece = await cutSound(heard, [0, seconds], { signal }).catch(() => new File([heard], "sound"));
    if (signal.aborted) return;
    this.#piece = piece;
    await this.#identify(piece);
  }

  async #identify(piece: File): Promise<void> {
    const { signal } = this.#left;
    const found = await search.recording(piece, signal);
    this.#waiting--;
    if (signal.aborted || this.state.value.is === "found") return;
    reportSearch("Music Search by file");
    this.#failure = found.ok ? null : found;
    if (found.ok && found.value.items.length > 0) {
      this.#stopListening();
      this.state.set({ is: "found", page: found.value });
    } else this.#settle();
  }

  /** Once nothing is recorded or awaited any more, it is known how it went. */
  #settle(): void {
    if (this.#recorder) return;
    const failure = this.#failure;
    if (this.#waiting > 0) this.state.set({ is: "searching" });
    else this.state.set(failure ? { is: "failed", failure } : { is: "unknown" });
  }
}
