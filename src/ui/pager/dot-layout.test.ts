import { expect, test } from "vitest";
import { dotsSize, layOutDots } from "./dot-layout";

test.each([
  { page: 0, pageCount: 1, width: 10, dots: [] },
  { page: 1, pageCount: 3, width: 30, dots: ["5 8 0", "15 10 1", "25 8 0"] },
  { page: 0.5, pageCount: 2, width: 20, dots: ["5 9 0.5", "15 9 0.5"] },
  // More than five: the window slides, and dots at its edges shrink unless they are the first or last.
  { page: 0, pageCount: 8, width: 50, dots: ["5 10 1", "15 8 0", "25 8 0", "35 8 0", "45 5.2 0"] },
  { page: 7, pageCount: 8, width: 50, dots: ["5 5.2 0", "15 8 0", "25 8 0", "35 8 0", "45 10 1"] },
  {
    page: 3.5,
    pageCount: 8,
    width: 50,
    dots: ["0 0 0", "10 8 0", "20 9 0.5", "30 9 0.5", "40 8 0"],
  },
])("page $page of $pageCount", ({ page, pageCount, width, dots }) => {
  expect(dotsSize(pageCount)).toEqual({ width, height: 10 });
  const round = (value: number) => Math.round(value * 10) / 10;
  expect(
    layOutDots(page, pageCount).map((dot) => [dot.x, dot.diameter, dot.selected].map(round).join(" ")),
  ).toEqual(dots);
});
