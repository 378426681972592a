import type { Size } from "~/media/sizes";
import { minus } from "~/ui/motion/point";
import { applied, type Matrix, multiplied, rotation, translation } from "./matrix";

/** The middle lines of the canvas on which an item lies. */
export interface Guides {
  readonly upright: boolean;
  readonly level: boolean;
}

export const noGuides: Guides = { upright: false, level: false };

export const isSame = (one: Guides, other: Guides): boolean =>
  one.upright === other.upright && one.level === other.level;

/** In units of the canvas, and in radians. */
const near = 7;
const nearlyStraight = 0.07;

/** Straightens an item that lies almost so, and moves it onto the middle lines that it comes close to. */
export function snapped(matrix: Matrix, { width, height }: Size): { matrix: Matrix; guides: Guides } {
  const center = { x: width / 2, y: height / 2 };
  const middle = applied(matrix, center);
  const quarter = Math.PI / 2;
  const angle = Math.atan2(matrix[1], matrix[0]);
  const skew = Math.round(angle / quarter) * quarter - angle;
  const away = minus(center, middle);
  const guides = { upright: Math.abs(away.x) < near, level: Math.abs(away.y) < near };
  const straight = Math.abs(skew) < nearlyStraight ? multiplied(rotation(skew, middle), matrix) : matrix;
  const way = translation({ x: guides.upright ? away.x : 0, y: guides.level ? away.y : 0 });
  return { matrix: multiplied(way, straight), guides };
}
