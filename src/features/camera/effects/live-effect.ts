import type { Camera } from "~/media/camera";
import type { Effect } from "./effect";
import { EffectCanvas } from "./effect-canvas";
import { type Finds, type Found, Tracker } from "./tracker";

/** The width of the picture in which faces and people are looked for. */
const smallWidth = 256;
/** A device that takes longer for one of the first pictures shows no effects. */
const longestMs = 250;
const firstPictures = 10;
/** How long each paint lasts while a face tries them on. */
const paintMs = 120;

/** Puts effects on a camera's picture, one at a time. */
export class LiveEffect {
  readonly #camera: Camera;
  /** Told when an effect ends by itself. */
  readonly #onFailed: () => void;
  readonly #trackers = new Map<Finds, Promise<Tracker>>();
  readonly #small = new OffscreenCanvas(smallWidth, smallWidth);
  readonly #smallContext = this.#small.getContext("2d", { alpha: false })!;
  #canvas: EffectCanvas | null = null;
  /** The effect asked for last. */
  #wanted: Effect | null = null;
  #triesOnUntil = 0;

  constructor(camera: Camera, onFailed: () => void) {
    this.#camera = camera;
    this.#onFailed = onFailed;
  }

  /** Resolves once it shows, or another one is wanted; fails where it can't. Without an effect, the plain picture. */
  async wear(effect: Effect | null): Promise<void> {
    this.#wanted = effect;
    // While a tracker gets ready, drawing would wait for it, and the page with it.
    this.#camera.show(null);
    if (!effect) return;
    const finds: Finds[] = [
      ...(effect.findsPerson ? ["person" as const] : []),
      ...(effect.face ? ["face" as const] : []),
    ];
    const trackers = await Promise.all(finds.map((one) => this.#tracker(one)));
    if (this.#wanted !== effect) return;
    this.#canvas ??= new EffectCanvas();
    if (effect.picture) this.#canvas.put("picture", effect.picture);
    if (effect.face) this.#canvas.put("paint", effect.face.paints[0]!);
    if (!(await this.#drawNext(effect, this.#canvas, trackers))) return;
    this.#camera.show(this.#canvas.element);
    void this.#goOn(effect, this.#canvas, trackers);
  }

  /** For as long, a face that has several paints tries them on; the last one stays. */
  tryOn(seconds: number): void {
    this.#triesOnUntil = performance.now() + seconds * 1000;
  }

  close(): void {
    void this.wear(null);
    for (const tracker of this.#trackers.values()) tracker.then((ready) => ready.close()).catch(() => {});
  }

  #tracker(finds: Finds): Promise<Tracker> {
    const known = this.#trackers.get(finds);
    if (known) return known;
    const starting = Tracker.start(finds);
    this.#trackers.set(finds, starting);
    // The next tap tries again.
    starting.catch(() => this.#trackers.delete(finds));
    return starting;
  }

  async #goOn(effect: Effect, canvas: EffectCanvas, trackers: readonly Tracker[]): Promise<void> {
    const times: number[] = [];
    try {
      while (true) {
        const start = performance.now();
        if (!(await this.#drawNext(effect, canvas, trackers))) return;
        if (times.length < firstPictures) times.push(performance.now() - start);
        const median = times.toSorted((a, b) => a - b)[firstPictures / 2] ?? 0;
        if (median > longestMs) throw new Error(`An effect takes ${Math.round(median)} ms for each picture.`);
      }
    } catch (error) {
      reportError(error);
      void this.wear(null);
      this.#onFailed();
    }
  }

  /** Draws the camera's next picture. False where another effect is wanted meanwhile. */
  async #drawNext(effect: Effect, canvas: EffectCanvas, trackers: readonly Tracker[]): Promise<boolean> {
    const camera = this.#camera;
    await new Promise((resolve) => camera.video.requestVideoFrameCallback(resolve));
    if (this.#wanted !== effect) return false;
    canvas.fit(camera.size);
    // The very picture that is looked at is drawn, so nothing lags behind.
    canvas.put("video", camera.video);
    const found = await this.#find(trackers);
    if (this.#wanted !== effect) return false;
    const { paints = [] } = effect.face ?? {};
    const now = performance.now();
    if (paints.length > 1 && now < this.#triesOnUntil) {
      canvas.put("paint", paints[Math.floor(now / paintMs) % paints.length]!);
    }
    canvas.draw(effect, camera, found);
    return true;
  }

  async #find(trackers: readonly Tracker[]): Promise<Found> {
    const { width, height } = this.#camera.size;
    const found = trackers.map((tracker) => {
      this.#small.height = Math.round((smallWidth * height) / width);
      this.#camera.drawPlain(this.#smallContext);
      return tracker.find(this.#small.transferToImageBitmap());
    });
    return Object.assign({}, ...(await Promise.all(found)));
  }
}
