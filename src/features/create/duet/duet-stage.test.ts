import { expect, test } from "vitest";
import { duetStage } from "./duet-stage";

test.each([
  ["upright", 720, 1280, [240, 427]],
  ["square", 720, 720, [203, 360]],
  ["just wide enough for a half", 576, 720, [203, 360]],
  ["a little narrower", 575, 720, [135, 240]],
  ["landscape", 1280, 720, [203, 360]],
])(
  "the user is seen upright, and large enough, in a corner of another video: %s",
  (_, width, height, own) => {
    const file = new File([], "other.mp4");
    const other = { kind: "video", file, shown: file, width, height, seconds: 9, hasSound: true } as const;
    const { box, ...stage } = duetStage("bottomCorner", other);
    expect([box.width * stage.width, box.height * stage.height].map(Math.round)).toEqual(own);
  },
);
