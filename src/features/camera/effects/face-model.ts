/** Triangles in centimetres around the middle of the head: five numbers for each corner, its place and its paint's. */
export interface FaceModel {
  readonly corners: Float32Array;
  readonly order: Uint32Array;
}

/** They count from one, or back from the latest. Where a corner names none, it is 0. */
const numbered = (all: readonly number[][], number: number): readonly number[] =>
  all[number < 0 ? all.length + number : number - 1] ?? [];

/** Reads a model from the lines of an OBJ file. */
export function readModel(text: string): FaceModel {
  const places: number[][] = [];
  const paints: number[][] = [];
  const corners: number[] = [];
  for (const line of text.split("\n")) {
    const [kind, ...values] = line.trim().split(/\s+/);
    if (kind === "v") places.push(values.map(Number));
    if (kind === "vt") paints.push(values.map(Number));
    if (kind !== "f") continue;
    // A face with more corners is a fan of triangles.
    for (let last = 2; last < values.length; last++) {
      for (const corner of [values[0]!, values[last - 1]!, values[last]!]) {
        const [place = 0, paint = 0] = corner.split("/").map(Number);
        const [x = 0, y = 0, z = 0] = numbered(places, place);
        const [u = 0, v = 0] = numbered(paints, paint);
        corners.push(x, y, z, u, v);
      }
    }
  }
  return {
    corners: new Float32Array(corners),
    order: Uint32Array.from({ length: corners.length / 5 }, (_, i) => i),
  };
}
