import type { Part } from "~/media/composition";
import { type Animation, animate } from "../motion/animate";
import { listenToGesture } from "../motion/gesture";
import { timedMotion } from "../motion/motion";
import { minus, type Point } from "../motion/point";
import { wheelGrowth } from "../motion/wheel-growth";
import {
  allowsFrame,
  type Crop,
  draggedFrame,
  fittedRect,
  type Handle,
  heightOf,
  liesWithin,
  movedImage,
  partOf,
  type Rect,
  recentred,
  widthOf,
  zoomedImage,
} from "./crop-geometry";

const padding = 20;
/** After a handle is let go the frame waits so long, then moves to the middle. */
const centringDelayMs = 400;
const centringMs = 200;
const smallestAtStart = 120;

const keySteps: Readonly<Record<string, Point>> = {
  ArrowLeft: { x: -10, y: 0 },
  ArrowRight: { x: 10, y: 0 },
  ArrowUp: { x: 0, y: -10 },
  ArrowDown: { x: 0, y: 10 },
};
const keyZooms: Readonly<Record<string, number>> = { "+": 1.1, "-": 1 / 1.1 };

/** Moves a picture under a frame, and the frame by its handles. */
export class CropEditor {
  #crop: Crop | null = null;
  #layout: Rect = { left: 0, top: 0, right: 0, bottom: 0 };
  #fittedWidth = 1;
  #dragged: Handle | null = null;
  #timer = 0;
  #centring: Animation | null = null;
  #end = new AbortController();

  constructor(
    private readonly box: HTMLElement,
    private readonly frame: HTMLElement,
    private readonly image: () => HTMLImageElement | null,
    private readonly over: HTMLElement,
    private readonly ratio: () => number | undefined,
    private readonly start: () => Part | undefined,
    /** Told the part in the frame whenever it has changed. */
    private readonly cropped: (part: Part) => void,
  ) {}

  listen(): () => void {
    let last = { scale: 1, focalPoint: { x: 0, y: 0 } };
    const endings = (Array.from(this.frame.querySelectorAll("[data-handle]")) as HTMLElement[]).map(
      (element) => {
        const handle = element.dataset.handle as Handle;
        const axis = { top: "y", bottom: "y", left: "x", right: "x" }[handle as string] as
          | "x"
          | "y"
          | undefined;
        return listenToGesture(element, {
          axis,
          update: ({ delta: { x, y } }) =>
            this.#drag(handle, { x: axis === "y" ? 0 : x, y: axis === "x" ? 0 : y }),
          end: () => this.#letGo(handle),
        });
      },
    );
    endings.push(
      listenToGesture(this.box, {
        start: (focalPoint) => {
          last = { scale: 1, focalPoint };
        },
        update: ({ delta, scale }) => {
          this.#move(delta, last.focalPoint, scale / last.scale);
          last.scale = scale;
        },
        end: () => this.#tell(),
      }),
    );
    const options = { signal: this.#end.signal };
    const press = (isDown: boolean) => () => this.box.toggleAttribute("data-down", isDown);
    this.box.addEventListener("pointerdown", press(true), options);
    addEventListener("pointerup", press(false), options);
    addEventListener("pointercancel", press(false), options);
    this.box.addEventListener(
      "wheel",
      (event) => {
        event.preventDefault();
        const turn = Math.abs(event.deltaY) > Math.abs(event.deltaX) ? event.deltaY : event.deltaX;
        this.#move({ x: 0, y: 0 }, { x: event.clientX, y: event.clientY }, wheelGrowth(turn, event));
        this.#tell();
      },
      options,
    );
    this.box.addEventListener("keydown", (event) => this.#press(event), options);
    // The size of the picture is known once it has loaded.
    this.box.addEventListener("load", () => this.#lay(), { ...options, capture: true });
    const resized = new ResizeObserver(() => this.#lay());
    resized.observe(this.box);
    return () => {
      this.#end.abort();
      resized.disconnect();
      clearTimeout(this.#timer);
      this.#centring?.stop();
      for (const end of endings) end();
    };
  }

  #lay(): void {
    const image = this.image();
    const { clientWidth, clientHeight } = this.box;
    if (!image?.naturalWidth || clientWidth <= 2 * padding || clientHeight <= 2 * padding) return;
    const { naturalWidth, naturalHeight } = image;
    const [right, bottom] = [clientWidth - padding, clientHeight - padding];
    // The size may be told for the first time after the picture was laid.
    if (this.#crop && this.#layout.right === right && this.#layout.bottom === bottom) return;
    this.#layout = { left: padding, top: padding, right, bottom };
    const fitted = fittedRect(this.#layout, naturalWidth, naturalHeight);
    this.#fittedWidth = widthOf(fitted);
    const last = this.#crop;
    const ratio = this.ratio();
    const size = { width: `${naturalWidth}px`, height: `${naturalHeight}px` };
    for (const { style } of [image, this.over]) Object.assign(style, size);
    const start = this.start();
    const frame = start ? partOf(fitted, start) : ratio ? fittedRect(fitted, ratio, 1) : fitted;
    const crop = last ?? { frame, image: fitted };
    // One that is hard to take hold of is enlarged.
    const isLarge = !last && Math.min(widthOf(frame), heightOf(frame)) > smallestAtStart;
    this.#show(isLarge ? crop : recentred(crop, this.#centred(crop.frame)));
    this.#tell();
  }

  #centred = (frame: Rect): Rect => fittedRect(this.#layout, widthOf(frame), heightOf(frame));

  #move(delta: Point, focalPoint: Point, step: number): void {
    if (!this.#crop || this.#centring || this.#dragged) return;
    const { left, top } = this.box.getBoundingClientRect();
    const focus = minus(focalPoint, { x: left, y: top });
    this.#show(
      step === 1 ? movedImage(this.#crop, delta) : zoomedImage(this.#crop, focus, step, this.#fittedWidth),
    );
  }

  /** Arrows move the picture, or the corner that has the focus; plus and minus enlarge and reduce. */
  #press(event: KeyboardEvent): void {
    const way = keySteps[event.key];
    const zoom = keyZooms[event.key];
    if (!way && !zoom) return;
    event.preventDefault();
    const { handle } = (event.target as HTMLElement).dataset;
    if (handle && way) {
      this.#drag(handle as Handle, way);
      this.#letGo(handle as Handle);
      return;
    }
    const { left, top, width, height } = this.box.getBoundingClientRect();
    this.#move(way ?? { x: 0, y: 0 }, { x: left + width / 2, y: top + height / 2 }, zoom ?? 1);
    this.#tell();
  }

  #drag(handle: Handle, delta: Point): void {
    const crop = this.#crop;
    if (!crop || this.#centring || (this.#dragged && this.#dragged !== handle)) return;
    this.#dragged = handle;
    const frame = draggedFrame(crop, handle, delta, this.ratio());
    const next = { frame, image: crop.image };
    if (!liesWithin(frame, this.#layout)) this.#show(recentred(next, this.#centred(frame)));
    else if (allowsFrame(crop, frame, this.#layout, this.#fittedWidth)) this.#show(next);
  }

  #letGo(handle: Handle): void {
    if (this.#dragged !== handle) return;
    this.#dragged = null;
    this.#tell();
    clearTimeout(this.#timer);
    if (!this.#centring) this.#timer = window.setTimeout(() => void this.#centre(), centringDelayMs);
  }

  async #centre(): Promise<void> {
    const from = this.#crop!.frame;
    const to = this.#centred(from);
    const at = (side: keyof Rect, share: number) => from[side] + (to[side] - from[side]) * share;
    this.#centring = animate(timedMotion(0, 1, centringMs), (share) => {
      const frame = {
        left: at("left", share),
        top: at("top", share),
        right: at("right", share),
        bottom: at("bottom", share),
      };
      this.#show(recentred(this.#crop!, frame));
    });
    await this.#centring.finished;
    this.#centring = null;
  }

  #show(crop: Crop): void {
    this.#crop = crop;
    const { frame, image } = crop;
    Object.assign(this.frame.style, {
      left: `${frame.left}px`,
      top: `${frame.top}px`,
      width: `${widthOf(frame)}px`,
      height: `${heightOf(frame)}px`,
    });
    const picture = this.image()!;
    const scale = widthOf(image) / picture.naturalWidth;
    const transform = `translate3d(${image.left}px,${image.top}px,0) scale(${scale})`;
    for (const { style } of [picture, this.over]) style.transform = transform;
  }

  #tell(): void {
    if (!this.#crop) return;
    const { frame, image } = this.#crop;
    this.cropped({
      x: (frame.left - image.left) / widthOf(image),
      y: (frame.top - image.top) / heightOf(image),
      width: widthOf(frame) / widthOf(image),
      height: heightOf(frame) / heightOf(image),
    });
  }
}
