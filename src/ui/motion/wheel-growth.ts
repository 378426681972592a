import { clamp } from "./point";

/** A pinch tells no more at once, but a wheel's own step with Ctrl does. */
const mostPinched = 25;

/** How much a turn of the wheel enlarges. A pinch on a trackpad comes as such a turn with Ctrl, the other way round. */
export const wheelGrowth = (turn: number, { ctrlKey }: WheelEvent): number =>
  Math.exp(ctrlKey ? -clamp(turn, -mostPinched, mostPinched) / 100 : turn / 1000);
