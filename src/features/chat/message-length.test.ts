import { expect, test } from "vitest";
import { lengthText } from "./message-length";

test.each([
  ["0:01:05", "1:05"],
  ["00 : 07", "0:07"],
  ["", null],
  [null, null],
  ["7", null],
  ["<b>:1", null],
  ["1e99:0", null],
])("%j reads as %j", (time, shown) => expect(lengthText(time)).toBe(shown));
