import groups from "unicode-emoji-json/data-by-group.json";
import { text } from "../texts";

/** What came after this many phones can't draw yet. */
const latestVersion = 15;

/** In the order of the data. */
const names = [
  () => text("Smileys"),
  () => text("People"),
  () => text("Animals and nature"),
  () => text("Food and drink"),
  () => text("Travel and places"),
  () => text("Activities"),
  () => text("Objects"),
  () => text("Symbols"),
  () => text("Flags"),
];

interface EmojiGroup {
  name: () => string;
  emojis: readonly string[];
}

export const emojiGroups: readonly EmojiGroup[] = groups.map(({ emojis }, index) => ({
  name: names[index]!,
  emojis: emojis.filter((emoji) => Number(emoji.emoji_version) <= latestVersion).map(({ emoji }) => emoji),
}));
