import { clamp } from "../motion/point";

const dotDiameter = 8;
const activeDotDiameter = 10;
const dotGap = 10;
const maxVisibleDots = 5;
/** Over this distance from the window's edge a dot shrinks, unless it is the first or the last. */
const edge = (dotGap + (activeDotDiameter - dotDiameter) / 2) * 0.7;

interface Dot {
  /** The centre, from the left edge of the row. */
  x: number;
  diameter: number;
  /** From 0, a page out of view, to 1, the page on show. */
  selected: number;
}

export const dotsSize = (pageCount: number) => ({
  width: Math.min(pageCount, maxVisibleDots) * dotGap,
  height: activeDotDiameter,
});

/** The dots for a fractional page. With many pages a window of five slides along the row. */
export function layOutDots(currentPage: number, pageCount: number): Dot[] {
  if (pageCount < 2) return [];
  const page = clamp(currentPage, 0, pageCount - 1);
  const { width } = dotsSize(pageCount);
  const slides = pageCount > maxVisibleDots;
  const middle = Math.floor(maxVisibleDots / 2);
  const center = clamp(page, middle, pageCount - 1 - middle) * dotGap;
  const left = slides ? center - width / 2 : -activeDotDiameter / 2;
  const dots: Dot[] = [];
  for (let index = Math.max(0, Math.ceil(left / dotGap)); index < pageCount; index++) {
    const x = index * dotGap - left;
    if (x >= width) break;
    const selected = Math.max(0, 1 - Math.abs(index - page));
    const diameter = dotDiameter + (activeDotDiameter - dotDiameter) * selected;
    const fade = index === 0 || index === pageCount - 1 ? activeDotDiameter / 2 : edge;
    const visible = slides ? Math.min(1, x / fade, (width - x) / fade) : 1;
    dots.push({ x, diameter: diameter * visible, selected });
  }
  return dots;
}
