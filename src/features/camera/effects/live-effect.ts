import type { Camera } from "~/media/camera";
import type { Effect } from "./effect";
import { EffectCanvas } from "./effect-canvas";
import { type Found, Tracker } from "./tracker";

/** The width of the picture in which faces and people are looked for. */
const smallWidth = 256;
/** Where half of the first pictures take longer to draw, nobody can film with an effect. */
const longestMs = 1000;
const firstPictures = 10;
/** How long each paint lasts while a face tries them on. */
const paintMs = 120;

/** Puts effects on a camera's picture, one at a time. */
export class LiveEffect {
  readonly #camera: Camera;
  readonly #onBroken: (hadWorked: boolean) => void;
  readonly #trackers = new Map<NonNullable<Effect["finds"]>, Promise<Tracker>>();
  readonly #small = new OffscreenCanvas(smallWidth, smallWidth);
  readonly #smallContext = this.#small.getContext("2d", { alpha: false })!;
  #canvas: EffectCanvas | null = null;
  #wearing = new AbortController();
  #triesOnUntil = 0;
  /** The camera's next picture. One that came while the last was drawn isn't waited for. */
  #coming: Promise<unknown>;

  /** `onBroken` is told when an effect breaks off, and whether it had shown until then. */
  constructor(camera: Camera, onBroken: (hadWorked: boolean) => void) {
    this.#camera = camera;
    this.#onBroken = onBroken;
    this.#coming = this.#nextPicture();
  }

  /** Resolves once it shows, or another one is wanted; fails where it can't. */
  async wear(effect: Effect): Promise<void> {
    // While a tracker gets ready, drawing would wait for it, and the page with it.
    this.takeOff();
    const { signal } = this.#wearing;
    const tracker = effect.finds && (await this.#tracker(effect.finds));
    if (signal.aborted) return;
    const canvas = this.#canvas ?? new EffectCanvas();
    this.#canvas = canvas;
    const { picture, paints = [] } = effect;
    if (picture) canvas.put("picture", picture);
    if (paints[0]) canvas.put("paint", paints[0]);
    const drawNext = () => this.#drawNext(effect, canvas, tracker, signal);
    await drawNext();
    void this.#goOn(drawNext, signal);
  }

  takeOff(): void {
    this.#wearing.abort();
    this.#wearing = new AbortController();
    this.#camera.show(null);
  }

  /** For as long, a face that has several paints tries them on; the last one stays. */
  tryOn(seconds: number): void {
    this.#triesOnUntil = performance.now() + seconds * 1000;
  }

  /** Gives back what effects take of the device. */
  close(): void {
    this.takeOff();
    for (const tracker of this.#trackers.values()) tracker.then((ready) => ready.close()).catch(() => {});
    this.#trackers.clear();
    this.#canvas = null;
  }

  #tracker(finds: NonNullable<Effect["finds"]>): Promise<Tracker> {
    const known = this.#trackers.get(finds);
    if (known) return known;
    const starting = Tracker.start(finds);
    this.#trackers.set(finds, starting);
    // The next tap tries again.
    starting.catch(() => this.#trackers.delete(finds));
    return starting;
  }

  async #goOn(drawNext: () => Promise<number>, signal: AbortSignal): Promise<void> {
    let drawn = 0;
    let late = 0;
    try {
      while (!signal.aborted) {
        const ms = await drawNext();
        if (drawn === firstPictures) continue;
        drawn++;
        if (ms > longestMs) late++;
        if (late === firstPictures / 2)
          throw new Error(`An effect takes ${Math.round(ms)} ms for a picture.`);
      }
    } catch (error) {
      if (signal.aborted) return;
      reportError(error);
      this.close();
      this.#onBroken(drawn === firstPictures);
    }
  }

  /** Gives the milliseconds that it took once the camera had a picture. */
  async #drawNext(
    effect: Effect,
    canvas: EffectCanvas,
    tracker: Tracker | undefined,
    signal: AbortSignal,
  ): Promise<number> {
    const camera = this.#camera;
    // While another lens opens, there is none.
    do {
      await this.#coming;
      this.#coming = this.#nextPicture();
    } while (camera.video.readyState < HTMLMediaElement.HAVE_CURRENT_DATA);
    const start = performance.now();
    if (signal.aborted) return 0;
    // The very picture that is looked at is drawn, so nothing lags behind.
    const { size, seen } = camera;
    const finding = tracker && this.#find(tracker, size);
    canvas.put("video", camera.video);
    const { person, face } = (await finding) ?? {};
    if (signal.aborted) return 0;
    if (person) canvas.put("mask", person);
    person?.close();
    const { paints = [] } = effect;
    const now = performance.now();
    if (paints.length > 1 && now < this.#triesOnUntil) {
      canvas.put("paint", paints[Math.floor(now / paintMs) % paints.length]!);
    }
    canvas.draw({ effect, seen, face }, size);
    camera.show(canvas);
    return performance.now() - start;
  }

  #nextPicture = () => new Promise((resolve) => this.#camera.video.requestVideoFrameCallback(resolve));

  #find(tracker: Tracker, { width, height }: Camera["size"]): Promise<Found> {
    this.#small.height = Math.round((smallWidth * height) / width);
    this.#camera.drawPlain(this.#smallContext);
    return tracker.find(this.#small.transferToImageBitmap());
  }
}
