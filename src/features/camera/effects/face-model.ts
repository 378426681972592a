/** Triangles in centimetres around the middle of the head: five numbers for each corner, its place and its paint's. */
export interface FaceModel {
  readonly corners: Float32Array;
  readonly order: Uint16Array;
}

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
        const [x = 0, y = 0, z = 0] = places.at(place < 0 ? place : place - 1) ?? [];
        const [u = 0, v = 0] = paints.at(paint < 0 ? paint : paint - 1) ?? [];
        corners.push(x, y, z, u, v);
      }
    }
  }
  return {
    corners: new Float32Array(corners),
    order: Uint16Array.from({ length: corners.length / 5 }, (_, i) => i),
  };
}
