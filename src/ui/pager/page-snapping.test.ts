import { expect, test } from "vitest";
import { targetPage } from "./page-snapping";

const forward = 1;
const back = -1;

test.each([
  // A slow release goes on to the neighbour after half a percent, however far the drag went.
  { page: 3.01, velocity: 0, heading: forward, target: 4 },
  { page: 3.004, velocity: 0, heading: forward, target: 3 },
  { page: 3.71, velocity: 0, heading: forward, target: 4 },
  { page: 2.99, velocity: 0, heading: back, target: 2 },
  { page: 2.996, velocity: 0, heading: back, target: 3 },
  { page: 2.2, velocity: 0, heading: back, target: 2 },
  // A fling decides against the drag, and with it.
  { page: 3.4, velocity: -300, heading: forward, target: 3 },
  { page: 3.4, velocity: 300, heading: forward, target: 4 },
  { page: 3.71, velocity: -300, heading: forward, target: 3 },
  { page: 3.003, velocity: 300, heading: forward, target: 4 },
])(
  "a page let go at $page with $velocity px/s comes to rest on $target",
  ({ page, velocity, heading, target }) => {
    expect(targetPage(page, velocity, heading)).toBe(target);
  },
);
