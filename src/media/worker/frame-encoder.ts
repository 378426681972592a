import { EncodedPacket, EncodedVideoPacketSource } from "mediabunny";

/** Level 3.1 up to the size of a phone's screen, then 4 and 5.1. */
function codecFor(width: number, height: number): string {
  const blocks = Math.ceil(width / 16) * Math.ceil(height / 16);
  return `avc1.4200${blocks <= 3600 ? "1f" : blocks <= 8192 ? "28" : "33"}`;
}

const mostWaiting = 4;
const secondsBetweenKeys = 2;

/** Writes one picture after another as H.264. */
export class FrameEncoder {
  readonly track = new EncodedVideoPacketSource("avc");
  readonly #encoder: VideoEncoder;
  readonly #rate: number;
  #added: Promise<unknown> = Promise.resolve();
  #count = 0;
  #error: unknown = null;

  private constructor(config: VideoEncoderConfig) {
    this.#rate = config.framerate!;
    this.#encoder = new VideoEncoder({
      output: (chunk, about) => {
        this.#added = this.#added.then(() => this.track.add(EncodedPacket.fromEncodedChunk(chunk), about));
      },
      error: (error) => {
        this.#error = error;
      },
    });
    this.#encoder.configure(config);
  }

  static async start(
    width: number,
    height: number,
    framerate: number,
    bitrate: number,
  ): Promise<FrameEncoder> {
    const codec = codecFor(width, height);
    const config = { codec, width, height, framerate, bitrate, avc: { format: "avc" as const } };
    const { supported } = await VideoEncoder.isConfigSupported(config);
    if (!supported) throw new Error("The browser can't write H.264.");
    return new FrameEncoder(config);
  }

  /** Takes the next picture, and closes it. Waits while the encoder has enough to do. */
  async add(picture: CanvasImageSource): Promise<void> {
    const microseconds = (count: number) => Math.round((count / this.#rate) * 1e6);
    const timestamp = microseconds(this.#count);
    const frame = new VideoFrame(picture, { timestamp, duration: microseconds(this.#count + 1) - timestamp });
    const keyFrame = this.#count++ % Math.round(this.#rate * secondsBetweenKeys) === 0;
    this.#encoder.encode(frame, { keyFrame });
    frame.close();
    while (this.#encoder.encodeQueueSize > mostWaiting && !this.#error) {
      await new Promise((goOn) => {
        this.#encoder.addEventListener("dequeue", goOn, { once: true });
        setTimeout(goOn, 20);
      });
    }
    if (this.#error) throw this.#error;
  }

  async end(): Promise<void> {
    await this.#encoder.flush();
    await this.#added;
    this.#encoder.close();
    this.track.close();
  }
}
