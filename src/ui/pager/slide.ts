/** An animation reaches so many places each way; further on a new one begins. */
const reach = 100;
/** Browsers round the time of an animation. */
const msEach = 1000;

/**
 * Moves an element to any place between others, as `transformAt` has them. An animation that stands still is put there:
 * a new style for each frame would take Chromium twice as long.
 */
export class Slide {
  #middle = Number.NaN;
  #animation: Animation | null = null;

  constructor(
    readonly element: Element,
    readonly transformAt: (place: number) => string,
  ) {}

  moveTo(place: number): void {
    if (!(Math.abs(place - this.#middle) < reach)) {
      this.close();
      this.#middle = Math.round(place);
      const transform = [-reach, reach].map((way) => this.transformAt(this.#middle + way));
      this.#animation = this.element.animate({ transform }, { duration: 2 * reach * msEach, fill: "both" });
      this.#animation.pause();
    }
    this.#animation!.currentTime = (place - this.#middle + reach) * msEach;
  }

  /** Browsers keep an element for as long as it has an animation. */
  close(): void {
    this.#animation?.cancel();
  }
}
