import { EncodedPacket, EncodedVideoPacketSource } from "mediabunny";
import { repairedHeader } from "./avc-header";

/** Level 3.1, 4 or 4.2 with the blocks of a picture and of a second that it holds; else 5.1. */
const levels = [
  ["1f", 3600, 108_000],
  ["28", 8192, 245_760],
  ["2a", 8704, 522_240],
] as const;

function codecFor(width: number, height: number, rate: number): string {
  const blocks = Math.ceil(width / 16) * Math.ceil(height / 16);
  const level = levels.find(([, most, mostInSecond]) => blocks <= most && blocks * rate <= mostInSecond);
  return `avc1.4200${level?.[0] ?? "33"}`;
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
        const config = about?.decoderConfig;
        if (config?.description) config.description = repairedHeader(config.description);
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
    const codec = codecFor(width, height, framerate);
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
