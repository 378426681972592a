import groups from "unicode-emoji-json/data-by-group.json";

/** What came after this many phones can't draw yet. */
const latestVersion = 15;

interface EmojiGroup {
  name: string;
  emojis: readonly string[];
}

export const emojiGroups: readonly EmojiGroup[] = groups.map(({ name, emojis }) => ({
  name,
  emojis: emojis.filter((emoji) => Number(emoji.emoji_version) <= latestVersion).map(({ emoji }) => emoji),
}));
