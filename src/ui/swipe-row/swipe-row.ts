/*
 * Slides a row's content aside, under the finger or by animation, and folds the row away. Drags
 * and slides end in one drawing method, which also stores the offset: negative uncovers the
 * actions, 0 is closed, positive makes room for the selection mark. A new slide or drag first
 * stops the running animation, so that two never move the content at once. Rows affect one another
 * only through the shared opening row: setting it closes the others that are open. Whoever starts
 * listening must call the returned function to end it.
 */
import { type Animation, animate } from "../motion/animate";
import { listenToGesture } from "../motion/gesture";
import { cubicBezier, type Motion, timedMotion } from "../motion/motion";
import { openingRow } from "./swipe-action-controller";
import { actionWidth, draggedOffset, opensOnRelease } from "./swipe-rules";

const slideCurve = cubicBezier(0.165, 0.84, 0.44, 1);
const collapseCurve = cubicBezier(0.67, 0.03, 0.65, 0.09);
/** How far the content makes room for the mark of a selected row. */
const editingOffset = 60;

/** Moves the content of one row aside, and back. */
export class SwipeRow {
  #offset = 0;
  #animation: Animation | null = null;
  #closing: Promise<void> | null = null;
  #isEditing = false;

  constructor(
    private readonly cell: HTMLElement,
    private readonly content: HTMLElement,
    /** One for each action, the first nearest to the edge. */
    private readonly buttons: HTMLCollection,
  ) {}

  get #actionCount(): number {
    return this.buttons.length;
  }

  get isClosing(): boolean {
    return this.#closing !== null;
  }

  listen(): () => void {
    const endings = [
      openingRow.listen((row) => {
        if (row !== this && this.#offset < 0) void this.close();
      }),
      listenToGesture(this.cell, {
        axis: "x",
        // A closed row takes up only a leftward swipe, and only if it has actions; an open one
        // follows both ways.
        accepts: ({ x }) => !this.#isEditing && (this.#offset < 0 || (x < 0 && this.#actionCount > 0)),
        start: () => {
          this.#animation?.stop();
          openingRow.set(this);
        },
        // Each step starts from the offset that the last one stored, so the delta must be the move
        // since then, not since the touch began.
        update: ({ delta }) => this.#show(draggedOffset(this.#offset, delta.x, this.#actionCount)),
        end: ({ x }) =>
          void (opensOnRelease(this.#offset, x, this.#actionCount) ? this.open() : this.close()),
      }),
    ];
    const scroll = ({ target }: Event) => {
      if (this.#offset < 0 && !this.#closing && (target as Node).contains(this.cell)) void this.close();
    };
    // A tap on an open row only closes it.
    const click = (event: MouseEvent) => {
      if (this.#offset >= 0 || this.#isButton(event.target)) return;
      event.stopPropagation();
      event.preventDefault();
      void this.close();
    };
    // Who comes by the keyboard finds the actions too.
    const focus = ({ target }: FocusEvent) => {
      if (this.#isButton(target) && (target as Element).matches(":focus-visible")) void this.open();
    };
    // Scroll events of inner elements don't bubble; only the capture phase brings them to the
    // document.
    document.addEventListener("scroll", scroll, { capture: true, passive: true });
    this.cell.addEventListener("click", click, { capture: true });
    this.cell.addEventListener("focusin", focus);
    return () => {
      this.#animation?.stop();
      for (const end of endings) end();
      document.removeEventListener("scroll", scroll, { capture: true });
      this.cell.removeEventListener("click", click, { capture: true });
      this.cell.removeEventListener("focusin", focus);
    };
  }

  #isButton = (target: EventTarget | null): boolean =>
    [...this.buttons].some((button) => button.contains(target as Node));

  async open(): Promise<void> {
    openingRow.set(this);
    await this.#slide(timedMotion(this.#offset, -actionWidth * this.#actionCount, 400, slideCurve));
  }

  close(): Promise<void> {
    // Calls during a close share its promise, so a scroll and a tap together don't restart the
    // slide.
    this.#closing ??= this.#slide(timedMotion(this.#offset, 0, 400, slideCurve)).then(() => {
      this.#closing = null;
    });
    return this.#closing;
  }

  async setEditing(isEditing: boolean): Promise<void> {
    if (isEditing === this.#isEditing) return;
    this.#isEditing = isEditing;
    await this.#slide(timedMotion(this.#offset, isEditing ? editingOffset : 0, 200));
  }

  /** Folds the row up; no row takes touches meanwhile, since they move under the finger. */
  async remove(): Promise<void> {
    const { style, offsetHeight } = this.cell;
    const { dataset } = document.documentElement;
    dataset.rowLeaves = "";
    for (const button of this.buttons) (button as HTMLElement).style.visibility = "hidden";
    // The share runs from 1 to 0, so the height goes from full to nothing. It stays there
    // afterwards: the caller has to take the row out of the list.
    await animate(timedMotion(1, 0, 400), (share) => {
      style.height = `${offsetHeight * collapseCurve(share)}px`;
    }).finished;
    delete dataset.rowLeaves;
  }

  #slide(motion: Motion): Promise<void> {
    this.#animation?.stop();
    this.#animation = animate(motion, (offset) => this.#show(offset));
    return this.#animation.finished;
  }

  #show(offset: number): void {
    this.#offset = offset;
    this.content.style.transform = offset === 0 ? "" : `translate3d(${offset}px,0,0)`;
    const pointerEvents = Math.abs(offset) > 20 ? "none" : "";
    if (this.content.style.pointerEvents !== pointerEvents) this.content.style.pointerEvents = pointerEvents;
    [...this.buttons].forEach((button, place) => {
      // The buttons fan out from the edge. With two actions at -80 the first moves -40 and the
      // second -80; at -160 they lie side by side at -80 and -160. A positive offset leaves them
      // in place.
      const way = (Math.min(offset, 0) * (place + 1)) / this.#actionCount;
      (button as HTMLElement).style.transform = `translate3d(${way}px,0,0)`;
    });
  }
}
