/** Where the finger moves: to the left leads on to the next page, in every language. */
export type SlideDirection = "leftToRight" | "rightToLeft" | "none";

export type UpdateType =
  "dragging" | "doneDragging" | "animating" | "doneAnimating" | "tapOnLeftScreen" | "tapOnRightScreen";

export interface SlideUpdate {
  type: UpdateType;
  direction: SlideDirection;
  /** How much of the next page is revealed, from 0 to 1. */
  slidePercent: number;
}

export interface Slides {
  active: number;
  /** The page being revealed; the active one while nothing moves. */
  next: number;
  direction: SlideDirection;
  slidePercent: number;
  last: UpdateType;
}

export const firstSlide: Slides = {
  active: 0,
  next: 0,
  direction: "none",
  slidePercent: 0,
  last: "doneAnimating",
};

const fullTransition = 300;
const percentPerMs = 0.0025;

/** What a drag so far means; `moved` counts pixels to the left. */
export function dragUpdate(moved: number, active: number, count: number): SlideUpdate {
  const direction =
    moved > 0 && active < count - 1 ? "rightToLeft" : moved < 0 && active > 0 ? "leftToRight" : "none";
  const slidePercent = direction === "none" ? 0 : Math.min(1, Math.abs(moved) / fullTransition);
  return { type: "dragging", direction, slidePercent };
}

/** The same slides where the update doesn't count, such as a drag while a page is still being revealed. */
export function follow(slides: Slides, update: SlideUpdate, count: number): Slides {
  const { active, last } = slides;
  const { type, direction, slidePercent } = update;
  const step = (by: number) => Math.min(count - 1, Math.max(0, active + by));
  switch (type) {
    case "dragging": {
      if (last !== "doneAnimating" && last !== "dragging") return slides;
      const next = { leftToRight: step(-1), rightToLeft: step(1), none: active }[direction];
      return { active, next, direction, slidePercent, last: type };
    }
    case "doneDragging":
      if (last !== "dragging") return slides;
      return { ...slides, next: slides.slidePercent > 0.1 ? slides.next : active, last: type };
    case "animating":
      return { ...slides, direction, slidePercent, last: type };
    case "doneAnimating":
      if (last !== "animating") return slides;
      return { ...firstSlide, active: slides.next, next: slides.next };
    default: {
      const next = step(type === "tapOnLeftScreen" ? -1 : 1);
      if (last !== "doneAnimating" || next === active) return slides;
      return { active, next, direction, slidePercent, last: type };
    }
  }
}

/** How the page goes on once it was let go or tapped: on to the next one, or back. */
export function settling({ active, next, slidePercent }: Slides): { to: 0 | 1; milliseconds: number } {
  const to = next === active ? 0 : 1;
  return { to, milliseconds: Math.round(Math.abs(to - slidePercent) / percentPerMs) };
}
