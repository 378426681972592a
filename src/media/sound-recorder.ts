import { openMicrophone } from "~/platform/microphone";

/** Browsers that write the second one finish it only at its end, while any beginning of the first can be read. */
const formats = ["audio/webm", "audio/mp4"];
const bitsPerSecond = 128_000;

/** Records what the microphone hears. It lies in memory alone, and is gone with the recorder. */
export class SoundRecorder {
  readonly #track: MediaStreamTrack;
  readonly #recorder: MediaRecorder;
  readonly #parts: Blob[] = [];
  readonly #isOver: Promise<unknown>;

  private constructor(track: MediaStreamTrack) {
    this.#track = track;
    this.#recorder = new MediaRecorder(new MediaStream([track]), {
      mimeType: formats.find((format) => MediaRecorder.isTypeSupported(format)),
      audioBitsPerSecond: bitsPerSecond,
    });
    this.#recorder.addEventListener("dataavailable", ({ data }) => this.#parts.push(data));
    this.#isOver = new Promise((resolve) => this.#recorder.addEventListener("stop", resolve, { once: true }));
    // Where a call or another app takes the microphone, some browsers would go on recording silence.
    track.onmute = () => this.stop();
    this.#recorder.start();
  }

  /** Null where the user or the browser keeps the microphone from the app. */
  static async open(): Promise<SoundRecorder | null> {
    const track = await openMicrophone();
    return track && new SoundRecorder(track);
  }

  /** False once it is stopped, or the microphone is taken away. */
  get isRecording(): boolean {
    return this.#recorder.state === "recording";
  }

  /** All that was heard until now. It goes on listening. */
  async soFar(): Promise<Blob> {
    if (this.isRecording) {
      const written = new Promise((resolve) =>
        this.#recorder.addEventListener("dataavailable", resolve, { once: true }),
      );
      this.#recorder.requestData();
      await written;
    }
    return this.#heard;
  }

  /** Ends it, and gives the whole. */
  async finish(): Promise<Blob> {
    this.stop();
    await this.#isOver;
    return this.#heard;
  }

  get #heard(): Blob {
    return new Blob(this.#parts, { type: this.#recorder.mimeType });
  }

  stop(): void {
    if (this.#recorder.state !== "inactive") this.#recorder.stop();
    this.#track.stop();
  }
}
