import { Notifier } from "~/core/notifier";
import { SoundRecorder } from "~/media/sound-recorder";
import { keepAwake } from "~/platform/wake-lock";
import { voices } from "./voices";

/** In seconds. A longer message is sent by itself. */
const longest = 300;

/** Records voice messages, one at a time. */
export class VoiceRecorder {
  /** How long the message is; null while nothing is recorded. */
  readonly seconds = new Notifier<number | null>(null);
  #recorder: SoundRecorder | null = null;
  #since = 0;
  /** Comes when the message is finished, or nobody wants it any more. */
  #end: AbortController | null = null;

  /** `onLost` is told when a call or another app has taken the microphone: what was heard until then waits. */
  constructor(
    readonly onHeard: (sound: Blob, seconds: number) => void,
    readonly onLost: () => void,
  ) {}

  /** False where the microphone is kept from the app. */
  async record(): Promise<boolean> {
    if (this.#end) return true;
    const end = new AbortController();
    this.#end = end;
    voices.isSilent = true;
    end.signal.addEventListener("abort", () => {
      voices.isSilent = false;
    });
    const recorder = await SoundRecorder.open();
    // The browser may have asked the user, who has left since.
    const hasLeft = end.signal.aborted;
    if (hasLeft) recorder?.stop();
    else if (recorder) this.#follow(recorder, end.signal);
    else this.#leave();
    return recorder !== null || hasLeft;
  }

  #follow(recorder: SoundRecorder, ended: AbortSignal): void {
    this.#recorder = recorder;
    this.#since = performance.now();
    this.seconds.set(0);
    const clock = setInterval(() => {
      this.#count();
      if (this.seconds.value! >= longest) void this.finish();
      else if (!recorder.isRecording) {
        clearInterval(clock);
        this.onLost();
      }
    }, 200);
    const sleep = keepAwake();
    ended.addEventListener("abort", () => {
      clearInterval(clock);
      sleep();
      this.#recorder = null;
      this.seconds.set(null);
    });
  }

  #count(): void {
    if (this.#recorder!.isRecording) this.seconds.set((performance.now() - this.#since) / 1000);
  }

  async finish(): Promise<void> {
    const recorder = this.#recorder;
    if (!recorder) return;
    this.#count();
    const seconds = this.seconds.value!;
    this.#leave();
    this.onHeard(await recorder.finish(), seconds);
  }

  /** Throws away what is being recorded. */
  close(): void {
    this.#recorder?.stop();
    this.#leave();
  }

  #leave(): void {
    this.#end?.abort();
    this.#end = null;
  }
}
