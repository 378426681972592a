import { Notifier } from "~/core/notifier";
import { SoundRecorder } from "~/media/sound-recorder";
import { keepAwake } from "~/platform/wake-lock";

export interface RecordedVoice {
  readonly sound: Blob;
  readonly seconds: number;
}

/** In seconds. A longer one ends by itself. */
const longest = 300;

/** A voice message while it is being recorded. */
export class VoiceRecording {
  readonly seconds = new Notifier(0);
  /** Resolves at its end, whoever brings it about; with null where nobody wants it. */
  readonly ended: Promise<RecordedVoice | null>;
  readonly #end: (heard: RecordedVoice | null) => void;
  readonly #recorder: SoundRecorder;
  readonly #since = performance.now();
  readonly #clock = setInterval(() => this.#tick(), 100);
  readonly #sleep = keepAwake();

  private constructor(recorder: SoundRecorder) {
    this.#recorder = recorder;
    const { promise, resolve } = Promise.withResolvers<RecordedVoice | null>();
    this.ended = promise;
    this.#end = resolve;
  }

  /** Null where the microphone is kept from the app. */
  static async begin(): Promise<VoiceRecording | null> {
    const recorder = await SoundRecorder.open();
    return recorder && new VoiceRecording(recorder);
  }

  async finish(): Promise<void> {
    this.#stop();
    this.#end({ sound: await this.#recorder.finish(), seconds: this.seconds.value });
  }

  cancel(): void {
    this.#stop();
    this.#recorder.stop();
    this.#end(null);
  }

  #stop(): void {
    clearInterval(this.#clock);
    this.#sleep();
  }

  /** A call may take the microphone away: what was heard until then waits for the user. */
  #tick(): void {
    if (!this.#recorder.isRecording) return;
    this.seconds.set((performance.now() - this.#since) / 1000);
    if (this.seconds.value >= longest) void this.finish();
  }
}
