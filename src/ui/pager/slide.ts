import type { Motion } from "../motion/motion";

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
  #way: Animation | null = null;

  constructor(
    readonly element: Element,
    readonly transformAt: (place: number) => string,
  ) {}

  /**
   * Goes a whole way from now on, which the browser does by itself, however busy the page is. Without one it stands again
   * where `moveTo` puts it.
   */
  follow(way: Motion | null): void {
    this.#way?.cancel();
    this.#way = null;
    if (!way) return;
    const transform: string[] = [];
    for (let arrives = false; !arrives; ) {
      const { value, done } = way(transform.length / 60);
      transform.push(this.transformAt(value));
      arrives = done;
    }
    const duration = ((transform.length - 1) * 1000) / 60;
    this.#way = this.element.animate({ transform }, { duration, fill: "both" });
    this.#way.startTime = performance.now();
  }

  moveTo(place: number): void {
    // Until it has been moved it needs no layer of its own.
    if (this.#way || (place === 0 && !this.#animation)) return;
    if (!(Math.abs(place - this.#middle) < reach)) {
      this.#animation?.cancel();
      this.#middle = Math.round(place);
      const transform = [-reach, reach].map((way) => this.transformAt(this.#middle + way));
      this.#animation = this.element.animate({ transform }, { duration: 2 * reach * msEach, fill: "both" });
      this.#animation.pause();
    }
    this.#animation!.currentTime = (place - this.#middle + reach) * msEach;
  }

  /** Browsers keep an element for as long as it has an animation. */
  close(): void {
    this.#way?.cancel();
    this.#animation?.cancel();
  }
}
