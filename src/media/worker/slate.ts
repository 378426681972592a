import type { VideoSample } from "mediabunny";
import type { Picture } from "./place";

/**
 * Holds one decoded picture of a video after another, for a canvas to draw. Without a graphics chip a canvas takes new
 * memory for each that it draws by itself, which costs more than the rest of an export.
 */
export class Slate {
  readonly #canvas = new OffscreenCanvas(1, 1);
  readonly #context = this.#canvas.getContext("2d", { alpha: false })!;
  #pixels = new ImageData(1, 1);

  /** The picture, until the next one. Null where it doesn't lie in memory, or the browser can't tell its colours. */
  async hold(sample: VideoSample): Promise<Picture | null> {
    if (sample.format !== "I420") return null;
    const { visibleRect, displayWidth, displayHeight, rotation, flip } = sample;
    const { width, height } = visibleRect;
    if (this.#pixels.width !== width || this.#pixels.height !== height) {
      Object.assign(this.#canvas, { width, height });
      this.#pixels = new ImageData(width, height);
    }
    // Browsers that don't know the wish refuse it, or copy the picture's own three planes.
    const planes = await sample.copyTo(this.#pixels.data, { format: "RGBA" }).catch(() => []);
    if (planes.length !== 1) return null;
    this.#context.putImageData(this.#pixels, 0, 0);
    sample.close();
    return {
      width: displayWidth,
      height: displayHeight,
      draw: (context, x, y, width, height) => {
        const [across, down] = rotation % 180 === 0 ? [width, height] : [height, width];
        context.save();
        context.translate(x + width / 2, y + height / 2);
        if (flip) context.scale(-1, 1);
        context.rotate((rotation * Math.PI) / 180);
        context.drawImage(this.#canvas, -across / 2, -down / 2, across, down);
        context.restore();
      },
      close() {},
    };
  }
}
