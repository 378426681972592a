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
  /** Some of them show people's skin. */
  hasSkin: boolean;
}

const withSkin = new Set<string>();
for (const { emoji, skin_tone_support_unicode_version: version } of groups.flatMap(({ emojis }) => emojis))
  if (Number(version) <= latestVersion) withSkin.add(emoji);

export const emojiGroups: readonly EmojiGroup[] = groups.map(({ emojis }, index) => ({
  name: names[index]!,
  emojis: emojis.filter((emoji) => Number(emoji.emoji_version) <= latestVersion).map(({ emoji }) => emoji),
  hasSkin: emojis.some(({ emoji }) => withSkin.has(emoji)),
}));

/** The first leaves emojis as they are. */
export const skinTones = ["", "🏻", "🏼", "🏽", "🏾", "🏿"];

/** An emoji in a skin tone, where it shows any skin: of each person, but not of the hands that join two. */
export const inSkinTone = (emoji: string, tone: string): string =>
  tone && withSkin.has(emoji)
    ? emoji.replace(/(?!🤝\u200D)(\p{Emoji_Modifier_Base})\uFE0F?/gu, `$1${tone}`)
    : emoji;
