import type { FaceModel } from "./face-model";

/** Red, green and blue, from 0 to 255. */
export type Color = readonly [number, number, number];

/** What is done to the camera's picture. */
export interface Effect {
  /** GLSL that sets `color`, the pixel at `uv`, which is 0, 0 in the lower left corner. `shaders.ts` has what it may use. */
  readonly shader: string;
  /** The user may change it while it shows. */
  tint?: Color;
  /** A picture that the shader lays over the camera's, or behind whoever is in it. */
  readonly picture?: HTMLImageElement;
  /** What is looked for in each picture. */
  readonly finds?: "face" | "person";
  /** In the layout of the face model. Of several the face tries on one after the other, until it keeps one. */
  readonly paints?: readonly HTMLImageElement[];
  /** What the face wears. Without any, the paint is on its skin. */
  readonly models?: readonly FaceModel[];
}
