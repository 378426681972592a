import { type Animation, animate } from "../motion/animate";
import { listenToGesture } from "../motion/gesture";
import { flingSpring, springMotion } from "../motion/motion";
import { hasRoomToScroll } from "../motion/room-to-scroll";

/** The innermost row around an element that is wider than what shows of it. */
function rowAround(element: Element | null): HTMLElement | null {
  const { documentElement } = document;
  for (let row = element; row; row = row.parentElement) {
    const parent = row.parentElement ?? documentElement;
    if (hasRoomToScroll(row, parent, "x", true) || hasRoomToScroll(row, parent, "x", false))
      return row as HTMLElement;
  }
  return null;
}

/** How far a fling carries, in seconds of its first speed. */
const flingSeconds = 0.2;

function followMouse(row: HTMLElement): void {
  let glide: (Animation & { to: number }) | undefined;

  /** Moves to where `scroll` leads: the browser knows at which places a row may rest. */
  const glideBy = (scroll: () => void, velocity = 0) => {
    const from = row.scrollLeft;
    glide?.stop();
    row.style.scrollSnapType = "";
    scroll();
    const to = row.scrollLeft;
    row.style.scrollSnapType = "none";
    row.scrollLeft = from;
    const own = animate(springMotion(flingSpring, from, to, velocity, 0.5), (left) => {
      row.scrollLeft = left;
    });
    glide = { ...own, to };
    void own.finished.then(() => {
      if (glide?.finished !== own.finished) return;
      glide = undefined;
      row.style.scrollSnapType = "";
    });
  };

  listenToGesture(row, {
    axis: "x",
    isForMouse: true,
    accepts: ({ x }) => hasRoomToScroll(row, row.parentElement!, "x", x < 0),
    start: () => {
      glide?.stop();
      row.style.scrollSnapType = "none";
    },
    update: ({ delta }) => {
      row.scrollLeft -= delta.x;
    },
    end: ({ x }) =>
      glideBy(() => {
        row.scrollLeft -= x * flingSeconds;
      }, -x),
  });

  // A plain wheel turns up and down only. It moves the row where nothing around scrolls that way.
  row.addEventListener("wheel", (event) => {
    const { deltaX, deltaY, deltaMode, ctrlKey } = event;
    if (ctrlKey || Math.abs(deltaY) <= Math.abs(deltaX)) return;
    const isInList = [true, false].some((forward) =>
      hasRoomToScroll(row, document.documentElement, "y", forward),
    );
    if (isInList) return;
    event.preventDefault();
    event.stopPropagation();
    const left = deltaMode === WheelEvent.DOM_DELTA_LINE ? deltaY * 40 : deltaY;
    glideBy(() => {
      if (glide) row.scrollLeft = glide.to;
      row.scrollBy({ left });
    });
  });
}

/** Lets the mouse drag every row that scrolls sideways, as a finger does, and its wheel move it. */
export function moveRowsByMouse(): void {
  const known = new WeakSet<Element>();
  document.addEventListener("pointerover", ({ pointerType, target }) => {
    const row = pointerType === "mouse" ? rowAround(target as Element) : null;
    if (!row || known.has(row)) return;
    known.add(row);
    followMouse(row);
  });
}
