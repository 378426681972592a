import { expect, test } from "vitest";
import { captionParts } from "./caption-parts";
import { captionDirection, textDirection } from "./text-direction";

const cut = (text: string) =>
  captionParts(text).map(({ kind, text }) => (kind === "text" ? text : `${kind}<${text}>`));

test.each([
  [
    "Hi #tag and @user see https://a.ir",
    ["Hi ", "tag<#tag>", " and ", "mention<@user>", " see ", "link<https://a.ir>"],
  ],
  ["abc#تهران_زیبا‌ها!", ["abc", "tag<#تهران_زیبا‌ها>", "!"]],
  ["#_\u200C2 #_\u200Cب", ["#_\u200C2 ", "tag<#_\u200Cب>"]],
  ["#2024 is no tag, #2024a is; nor #️⃣", ["#2024 is no tag, ", "tag<#2024a>", " is; nor #️⃣"]],
  [
    "@ali.reza @ali..x @a@b (@sara)",
    [..."mention<@ali.reza>| |mention<@ali>|..x |mention<@a@b>| (|mention<@sara>|)".split("|")],
  ],
  ["HTTPS://A.ir/p#tag?x=@y end", ["link<HTTPS://A.ir/p#tag?x=@y>", " end"]],
  ["", []],
])("%j falls into its parts", (text, expected) => {
  expect(cut(text)).toEqual(expected);
});

test("a long caption made of signs is cut at once", () => {
  const start = performance.now();
  captionParts("#1".repeat(20_000) + "1".repeat(20_000) + "@_".repeat(20_000));
  expect(performance.now() - start).toBeLessThan(500);
});

test.each([
  ["   ", "ltr"],
  ["\u0600", "ltr"],
  [" \u0627b", "rtl"],
  ["\u06CC", "rtl"],
  ["hello سلام", "ltr"],
  ["👋 سلام", "ltr"],
])("a typed text %j runs %s", (text, expected) => {
  expect(textDirection(text)).toBe(expected);
});

test.each([
  ["@ali سلام", "ltr"],
  ["#سلام hello", "rtl"],
  ["👨‍👩‍👧 Family day", "ltr"],
  ["👋 سلام", "rtl"],
])("a caption %j runs %s", (text, expected) => {
  expect(captionDirection(text)).toBe(expected);
});
