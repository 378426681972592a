import { expect, test } from "vitest";
import { readLink } from "./page-paths";

test.each([
  ["/p/123", { kind: "p", target: "123" }],
  ["/a/", { kind: "a", target: "" }],
  ["/tag/%23%D8%A8%D9%87%D8%A7%D8%B1", { kind: "tag", target: "#بهار" }],
  ["/m/a%2Fb/more", { kind: "m", target: "a/b" }],
  ["p/123", null],
  ["/p", null],
  ["/u/50%", null],
  ["/assets/logo.svg", null],
  ["/toString/1", null],
])("%s names %o", (path, link) => expect(readLink(path)).toEqual(link));
