/*
 * Checks that movedOver keeps a thing at the same pixels of a photo when its crop changes, by
 * converting canvas places back into photo pixels.
 */
import { expect, test } from "vitest";
import { applied, identity, translation } from "~/features/editor/canvas/matrix";
import { type DraftItem, noEdits } from "~/media/draft-item";
import { canvasOf, movedOver } from "./item-canvas";

const photo = (crop: DraftItem["edits"]["crop"]): DraftItem => ({
  id: "1",
  source: {
    kind: "picture",
    file: new File([], "photo.jpg"),
    shown: new Blob(),
    width: 3000,
    height: 4000,
    seconds: null,
    hasSound: false,
  },
  edits: { ...noEdits, crop },
});

/** Where the middle of the only thing on a canvas lies in the photo, in its pixels. */
function placeInPhoto(item: DraftItem, [only]: ReturnType<typeof movedOver>) {
  const canvas = canvasOf(item);
  // An uncropped photo counts as a crop from the corner at full width. Height isn't needed, as one
  // scale serves both directions.
  const crop = item.edits.crop ?? { x: 0, y: 0, width: 1 };
  const { x, y } = applied(only!.transform, { x: canvas.width / 2, y: canvas.height / 2 });
  const pixels = (3000 * crop.width) / canvas.width;
  return [Math.round(x * pixels + crop.x * 3000), Math.round(y * pixels + crop.y * 4000)];
}

test("what lies on a photo stays in its place when the photo is cropped, and when it is whole again", () => {
  const whole = photo(null);
  const cropped = photo({ x: 0.25, y: 0.5, width: 0.5, height: 0.25 });
  // 39 of 390 units to the right: a tenth of the photo's width.
  const placed = [{ content: "text", transform: translation({ x: 39, y: 0 }) }];
  // The canvas is 390 by 520 units, so the middle moves to 234, 260; at 3000 / 390 pixels a unit
  // that is 1800, 2000.
  expect(placeInPhoto(whole, placed)).toEqual([1800, 2000]);
  const moved = movedOver(placed, canvasOf(whole), canvasOf(cropped));
  expect(placeInPhoto(cropped, moved)).toEqual([1800, 2000]);
  const back = movedOver(moved, canvasOf(cropped), canvasOf(whole));
  expect(placeInPhoto(whole, back)).toEqual([1800, 2000]);
  // Between equal canvases the scale is 1 and both shifts are 0, so the transform stays as it was.
  expect(
    movedOver([{ content: "", transform: identity }], canvasOf(whole), canvasOf(whole))[0]!.transform,
  ).toEqual(identity);
});
