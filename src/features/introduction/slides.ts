import { Notifier } from "~/core/notifier";
import { type Animation, animate } from "~/ui/motion/animate";
import { timedMotion } from "~/ui/motion/motion";

export interface SlidesState {
  active: number;
  /** The page being revealed; the active one while nothing moves. */
  next: number;
  /** Where a finger leads: 1 is on, -1 back. */
  direction: number;
  /** How much of the next page shows, from 0 to 1. */
  revealed: number;
}

const fullDrag = 300;
const revealedPerMs = 0.0025;

/** Pages that a finger or a button turns one by one. */
export class Slides {
  readonly state = new Notifier<SlidesState>({ active: 0, next: 0, direction: 0, revealed: 0 });
  #isDragged = false;
  /** How far the last drag had come. */
  #dragged = 0;
  #settling: Animation | null = null;

  constructor(readonly count: number) {}

  /** `moved` counts the pixels to the left, which lead on in every language. */
  drag(moved: number): void {
    if (this.#settling) return;
    const { active } = this.state.value;
    const next = this.#pageAt(active + Math.sign(moved));
    const direction = next - active;
    this.#isDragged = true;
    this.#dragged = direction && Math.min(1, Math.abs(moved) / fullDrag);
    this.state.set({ active, next, direction, revealed: this.#dragged });
  }

  /** Lets go of the page: it goes on, or after a short way back. */
  release(): void {
    if (!this.#isDragged) return;
    this.#isDragged = false;
    const { active, next, revealed } = this.state.value;
    void this.#settle(revealed > 0.1 ? next : active);
  }

  /** Leads on by 1 or back by -1. */
  turn(by: 1 | -1): void {
    this.#turn(by, 0);
  }

  /** A tap on the page goes on from where the last drag has ended. */
  tap(by: 1 | -1): void {
    this.#turn(by, this.#dragged);
  }

  close(): void {
    this.#settling?.stop();
  }

  #pageAt = (index: number): number => Math.min(this.count - 1, Math.max(0, index));

  #turn(by: number, revealed: number): void {
    const { active } = this.state.value;
    const next = this.#pageAt(active + by);
    if (this.#settling || this.#isDragged || next === active) return;
    this.state.set({ active, next, direction: 0, revealed });
    void this.#settle(next);
  }

  async #settle(next: number): Promise<void> {
    const { active, revealed } = this.state.value;
    const to = next === active ? 0 : 1;
    const milliseconds = Math.max(1, Math.abs(to - revealed) / revealedPerMs);
    this.state.set({ ...this.state.value, next });
    this.#settling = animate(timedMotion(revealed, to, milliseconds), (revealed) =>
      this.state.set({ ...this.state.value, revealed }),
    );
    await this.#settling.finished;
    this.#settling = null;
    this.state.set({ active: next, next, direction: 0, revealed: 0 });
  }
}
