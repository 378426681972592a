/*
 * Checks how trims and crops of an item change the times and boxes of its layers.
 */
import { expect, test } from "vitest";
import { draftVideo } from "../../tests/draft-video";
import { layersOf } from "./item-layers";

const filter = (type: string) => new Blob([], { type });

test("filters keep to their seconds after a trim, and a moving one isn't shifted", () => {
  const filters = [
    { name: "snow", file: filter("image/gif"), seconds: 1.5, shownIn: null },
    { name: "dusk", file: filter("image/png"), seconds: 1, shownIn: [3, 8] as const },
    { name: "rose", file: filter("image/png"), seconds: 1, shownIn: [1, 4] as const },
  ];
  // Seconds 5 to 12 stay. Of 3 to 8 that leaves 5 to 8, counted from the trim as 0 to 3; 1 to 4 is
  // cut away, so its layer is missing.
  expect(layersOf(draftVideo({ part: [5, 12], filters }))).toMatchObject([
    { kind: "video", from: 5 },
    { kind: "gif", from: 5 },
    { kind: "picture", from: 5, shownIn: [0, 3] },
  ]);
});

test("an overlay stays where it is on the picture when the crop changes", () => {
  const picture = filter("image/png");
  const crop = { x: 0.5, y: 0, width: 0.5, height: 0.5 };
  const [own, text] = layersOf(draftVideo({ crop, overlays: [{ tool: "text", picture, state: null }] }));
  expect(own).toMatchObject({ crop });
  // The crop keeps half of each side, so the whole picture is 1 / 0.5 = 2 crops wide and begins at
  // -0.5 / 0.5 = -1.
  expect(text).toMatchObject({ box: { x: -1, y: 0, width: 2, height: 2 } });
});
