import { expect, test } from "vitest";
import { emojiGroups, inSkinTone, skinTones } from "./emoji-groups";

test("in every skin tone each emoji is one that phones know", () => {
  // The compiler's target is older than this flag.
  const withSequences: string = "v";
  const known = new RegExp("^\\p{RGI_Emoji}$", withSequences);
  const all = emojiGroups.flatMap(({ emojis }) => emojis);
  for (const tone of skinTones)
    expect(all.map((emoji) => inSkinTone(emoji, tone)).filter((emoji) => !known.test(emoji))).toEqual([]);
});

test.each([
  ["👍", "👍🏽"],
  ["☝️", "☝🏽"],
  ["🧑‍🤝‍🧑", "🧑🏽‍🤝‍🧑🏽"],
  ["👨‍👩‍👧", "👨‍👩‍👧"],
  ["🐈", "🐈"],
])("%s becomes %s", (emoji, toned) => {
  expect(inSkinTone(emoji, "🏽")).toBe(toned);
});
