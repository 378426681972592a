import type { Spring } from "../motion/motion";

/** Horizontal pages settle on the stiffer spring. */
export const pageSpring: Record<"horizontal" | "vertical", Spring> = {
  horizontal: { mass: 0.5, stiffness: 200, dampingRatio: 1.1 },
  vertical: { mass: 0.5, stiffness: 100, dampingRatio: 1.1 },
};

/**
 * The whole page on which fractional `page` comes to rest. About half a percent of a page is enough to move on in the
 * `heading` (below zero: back); a fling decides alone.
 */
export function targetPage(page: number, velocity: number, heading: number): number {
  const away = Math.abs(page - Math.round(page));
  const push = velocity === 0 ? Math.min(100 * away, 0.5) : 0.5;
  return Math.round(page + push * Math.sign(velocity || heading));
}

export interface PageNumbers {
  firstPage: number;
  lastPage: number;
}

/** Beyond the first and last page the pages follow ever less. `move` and the result are in pages. */
export function resisted(page: number, move: number, { firstPage, lastPage }: PageNumbers): number {
  const beyond = Math.max(firstPage - page, page - lastPage, 0);
  const outward = page <= firstPage ? move < 0 : page >= lastPage && move > 0;
  return outward ? move * 0.52 * (1 - Math.min(beyond, 1)) ** 2 : move;
}
