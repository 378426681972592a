import { Notifier } from "~/core/notifier";
import { type FilterClip, filterClips } from "~/ui/color-filters/filter-clips";
import { type Animation, animate } from "~/ui/motion/animate";
import { listenToGesture } from "~/ui/motion/gesture";
import { timedMotion } from "~/ui/motion/motion";
import type { Story } from "./story";

interface Coming {
  /** Null for the picture without one. */
  readonly filter: FilterClip | null;
  readonly isFromRight: boolean;
}

/** Of the width; who lets go later has chosen the filter. */
const enough = 0.3;

/** Lets a finger draw the next colour filter over a story, from either side. */
export class FilterSwipe {
  readonly coming = new Notifier<Coming | null>(null);
  /** How much of the picture it covers, from 0 to 1. */
  #share = 0;
  #leavingView: HTMLElement | null = null;
  #comingView: HTMLElement | null = null;
  #arriving: Animation | null = null;

  constructor(private readonly story: Story) {}

  readonly showLeaving = (view: HTMLElement | null): void => {
    this.#leavingView = view;
    this.#draw();
  };
  readonly showComing = (view: HTMLElement | null): void => {
    this.#comingView = view;
    this.#draw();
  };

  listen(frame: HTMLElement): () => void {
    filterClips.start();
    let way = 0;
    const end = listenToGesture(frame, {
      axis: "x",
      accepts: () => filterClips.state.value.items.length > 0 && !this.#arriving,
      start: () => {
        way = 0;
      },
      update: ({ delta }) => {
        way += delta.x;
        this.#share = Math.min(1, Math.abs(way) / frame.clientWidth);
        const isFromRight = way < 0;
        if (this.coming.value?.isFromRight !== isFromRight)
          this.coming.set({ filter: this.#next(isFromRight ? 1 : -1), isFromRight });
        this.#draw();
      },
      end: ({ x }) => void this.#settle(x === 0 ? this.#share > enough : x < 0 === way < 0),
    });
    return () => {
      end();
      this.#arriving?.stop();
    };
  }

  /** They lie in a ring, the picture without one among them. */
  #next(step: 1 | -1): FilterClip | null {
    const { items, hasMore } = filterClips.state.value;
    const last = this.story.item.value.edits.filters.at(-1);
    const ring = [null, ...items];
    // One that isn't in the ring stands at its beginning.
    const place =
      Math.max(
        0,
        ring.findIndex((filter) => filter?.name === last?.name),
      ) + step;
    if (place >= items.length && hasMore) void filterClips.loadMore();
    return ring.at(place % ring.length)!;
  }

  async #settle(isChosen: boolean): Promise<void> {
    const { filter } = this.coming.value!;
    this.#arriving = animate(timedMotion(this.#share, isChosen ? 1 : 0, 150), (share) => {
      this.#share = share;
      this.#draw();
    });
    await this.#arriving.finished;
    this.#arriving = null;
    this.#share = 0;
    this.coming.set(null);
    if (isChosen) this.story.setFilter(filter);
  }

  #draw(): void {
    const [covered, free] = [this.#share * 100, (1 - this.#share) * 100];
    const { isFromRight } = this.coming.value ?? {};
    const inset = (right: number, left: number) => `inset(0 ${right}% 0 ${left}%)`;
    if (this.#leavingView)
      this.#leavingView.style.clipPath = isFromRight ? inset(covered, 0) : inset(0, covered);
    if (this.#comingView) this.#comingView.style.clipPath = isFromRight ? inset(0, free) : inset(free, 0);
  }
}
