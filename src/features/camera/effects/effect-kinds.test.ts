/*
 * Checks which effect a kind and name from the server lead to, and how the text of an OBJ file
 * becomes triangles.
 */
import { expect, test } from "vitest";
import type { CameraEffect } from "~/data/creation/camera-effects";
import { effectOf } from "./effect-kinds";
import { readModel } from "./face-model";
import * as shaders from "./shaders";

/**
 * Kinds that need a picture must give null with these.
 */
const noFiles = { assets: [], models: [], textures: [] };
const effect = (type: string, name: string) => effectOf({ type, name } as CameraEffect, noFiles);

test.each([
  ["MagicFilter", "Magic 1", { shader: shaders.magic[0] }],
  ["MagicFilter", "Magic 10", { shader: shaders.magic[9] }],
  ["MagicFilter", "Magic 11", null],
  ["CameraColor", "Red Camera", { shader: shaders.tinted, tint: [150, 0, 0] }],
  ["HairSegmentation", "Blue hair", null],
  // One that lacks its picture.
  ["VirtualBackground", "Beach", null],
  ["toString", "Of every object", null],
])("the effect %s, “%s”", async (type, name, shown) => {
  expect(await effect(type, name)).toEqual(shown);
});

test("a model’s square becomes two triangles, whichever way its corners are counted", () => {
  const corners = "v 0 0 0\nv 1 0 0\nv 1 1 0\nv 0 1 0\nvt 0 0\nvt 1 0\nvt 1 1\nvt 0 1\n";
  // The fan starts from the first corner: 1, 2, 3, then 1, 3, 4. Corners aren't shared, so there
  // are six, and the last 15 numbers are the second triangle.
  const square = readModel(`${corners}f 1/1 2/2 3/3 4/4`);
  expect([...square.order]).toEqual([0, 1, 2, 3, 4, 5]);
  expect([...square.corners.slice(-15)]).toEqual([0, 0, 0, 0, 0, 1, 1, 0, 1, 1, 0, 1, 0, 0, 1]);
  // Counted back from four, -4 is the first.
  expect(readModel(`${corners}f -4/-4 -3/-3 -2/-2 -1/-1`)).toEqual(square);
});
