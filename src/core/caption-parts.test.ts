import { expect, test } from "vitest";
import { type CaptionPart, captionParts, messageParts } from "./caption-parts";
import { captionDirection, textDirection } from "./text-direction";

const marked = (parts: CaptionPart[]) =>
  parts.map(({ kind, text }) => (kind === "text" ? text : `${kind}<${text}>`));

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
  expect(marked(captionParts(text))).toEqual(expected);
});

test.each([
  ["ببین www.a.de/x?y=1 را", "ببین |link<www.a.de/x?y=1>| را"],
  [
    "Http://a.ir, tavlo.ir! (maps.example.com).",
    "link<Http://a.ir>|, |link<tavlo.ir>|! (|link<maps.example.com>|).",
  ],
  ["sara@a.com says #hi to @omid", "sara@|link<a.com>| says #hi to @omid"],
  ["HTTP://a.ir/p at 10.30, a.company, notes.de", "HTTP://|link<a.ir/p>| at 10.30, a.company, notes.de"],
  ["http://192.168.1.5:8080/p/12!", "link<http://192.168.1.5:8080/p/12>|!"],
  [".com www. http://", ".com www. http://"],
])("the message %j holds web addresses", (text, expected) => {
  expect(marked(messageParts(text)).join("|")).toBe(expected);
});

test.each([
  [captionParts, "#1".repeat(20_000) + "1".repeat(20_000) + "@_".repeat(20_000)],
  [messageParts, "a".repeat(40_000)],
  [messageParts, "www.1".repeat(10_000)],
  [messageParts, "a.com".repeat(10_000)],
  [messageParts, `a.ir/${"!".repeat(40_000)}`],
])("a long text made of signs is cut at once by %o", (cut, text) => {
  const start = performance.now();
  cut(text);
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
