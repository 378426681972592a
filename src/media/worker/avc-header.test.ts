import { expect, test } from "vitest";
import { repairedHeader } from "./avc-header";

const bytes = (hex: string) => Uint8Array.from(hex.split(" "), (byte) => Number.parseInt(byte, 16));

const whole = bytes(
  "01 42 c0 1f 03 01 00 16 67 42 c0 1f d9 00 b4 14 68 40 00 00 03 00 40 07 a1 20 03 c6 0c 92 01 00 04 68 cb 8c b2",
);

test("the header that Firefox writes is put right, and others stay as they are", () => {
  const firefox =
    "01 42 c0 1f 03 01 00 17 67 67 42 c0 1f d9 00 b4 14 68 40 00 00 03 00 40 07 a1 20 03 c6 0c 92 01 00 05 68 68 cb 8c b2";
  expect(repairedHeader(bytes(firefox))).toEqual(whole);
  expect(repairedHeader(bytes(firefox).buffer)).toEqual(whole);
  expect(repairedHeader(whole)).toEqual(whole);
});
