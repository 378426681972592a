import { expect, test } from "vitest";
import { plainName } from "./file-name";

test.each([
  ["می‌خوانم.pdf", "می‌خوانم.pdf"],
  ["bill\u202efdp.exe", "billfdp.exe"],
  ["\u2066one\u2069\ntwo\u0000", "onetwo"],
  [null, ""],
])("the name %j is shown as %j", (name, shown) => expect(plainName(name)).toBe(shown));
