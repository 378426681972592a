import { Notifier } from "~/core/notifier";
import { type Animation, animate, isCalm } from "../motion/animate";
import { ease, type Motion, springMotion, timedMotion } from "../motion/motion";
import { type PageNumbers, pageSpring, resisted, targetPage } from "./page-snapping";

/** A page view as its controller sees it. */
interface Viewport {
  direction: "horizontal" | "vertical";
  pages(): PageNumbers;
  /** The size of a page along its way, in pixels. */
  extent(): number;
}

/** Where a page view stands, and how it moves. A screen that only shows the pages needs none of its own. */
export class PagerController {
  /** The fractional page, told at every step of the way. */
  readonly moved: Notifier<number>;
  /** How the pages go by themselves, from the moment when it is told; null while a finger moves them and at rest. */
  readonly way = new Notifier<Motion | null>(null);
  /** True from the start of a movement until the pages have come to rest. */
  readonly scrolling = new Notifier(false);
  #viewport: Viewport | null = null;
  #animation: Animation | null = null;
  /** The page to which the last movement led. */
  #target: number;
  #dragStart = 0;
  #wheel = { time: 0, page: 0 };

  constructor(readonly initialPage = 0) {
    this.moved = new Notifier(initialPage);
    this.#target = initialPage;
  }

  /** None until a page view shows it. */
  get page(): number | null {
    return this.#viewport && this.moved.value;
  }

  /** A page view that starts shows the initial page. */
  attach(viewport: Viewport): () => void {
    if (this.#viewport) throw new Error("The controller already has a page view.");
    this.#viewport = viewport;
    this.#target = this.initialPage;
    this.moved.set(this.initialPage);
    return () => {
      this.#stop();
      if (this.scrolling.value) this.scrolling.set(false);
      this.#viewport = null;
    };
  }

  get #attached(): Viewport {
    if (!this.#viewport) throw new Error("The controller has no page view.");
    return this.#viewport;
  }

  #inRange(page: number): number {
    const { firstPage, lastPage } = this.#attached.pages();
    return Math.max(Math.min(page, lastPage), firstPage);
  }

  /** Where the pages are at this moment. On their way they don't wait for the app's next frame. */
  get #here(): number {
    this.#animation?.catchUp();
    return this.moved.value;
  }

  #stop(): void {
    this.#animation?.stop();
    this.#animation = null;
    if (this.way.value) this.way.set(null);
  }

  jumpToPage(page: number): void {
    this.#stop();
    this.#target = this.#inRange(page);
    this.moved.set(this.#target);
    if (this.scrolling.value) this.scrolling.set(false);
  }

  /** Resolves when it has arrived, or was stopped on the way. */
  animateToPage(page: number, milliseconds: number, curve = ease): Promise<void> {
    this.#target = this.#inRange(page);
    return this.#run(timedMotion(this.#here, this.#target, milliseconds, curve));
  }

  /** Goes on, or back, from where the last movement leads: steps that follow each other quickly add up. */
  step(pages: number): void {
    void this.animateToPage(this.#target + pages, 200);
  }

  /** A finger holds the pages where they are. */
  hold(): void {
    this.#dragStart = this.#here;
    this.#stop();
  }

  /** Lets them go on to where they were going. */
  release(): void {
    if (this.moved.value !== this.#target) this.#settle(0);
  }

  /** `pixels` count forward, like the velocity at the end. */
  drag(pixels: number): void {
    if (!this.scrolling.value) this.scrolling.set(true);
    const page = this.moved.value;
    const { extent, pages } = this.#attached;
    this.moved.set(page + resisted(page, pixels / extent(), pages()));
  }

  endDrag(velocity: number): void {
    const page = this.moved.value;
    this.#target = this.#inRange(targetPage(page, velocity, page - this.#dragStart));
    this.#settle(velocity);
  }

  /** Turns of a wheel that follow each other closely add up. */
  wheel(pixels: number, time: number): void {
    const from = time - this.#wheel.time > 200 ? this.moved.value : this.#wheel.page;
    const page = this.#inRange(from + pixels / this.#attached.extent());
    this.#wheel = { time, page };
    const target = this.#inRange(targetPage(page, 0, pixels));
    if (target === this.#target) return;
    this.#target = target;
    this.#settle(0);
  }

  #settle(velocity: number): void {
    const { direction, extent } = this.#attached;
    const size = extent();
    void this.#run(
      springMotion(pageSpring[direction], this.#here, this.#target, velocity / size, 0.5 / size),
    );
  }

  #run(motion: Motion): Promise<void> {
    this.#stop();
    if (!this.scrolling.value) this.scrolling.set(true);
    const animation = animate(motion, (page) => this.moved.set(page));
    this.#animation = animation;
    if (!isCalm()) this.way.set(motion);
    return animation.finished.then(() => {
      if (this.#animation !== animation) return;
      this.#stop();
      if (this.moved.value === this.#target) this.scrolling.set(false);
    });
  }
}
