import { storageKey } from "~/core/storage-keys";
import { list, text } from "../record";
import { box } from "../session/session";
import { entry } from "../store/box";

const stored = entry(storageKey("dBKeysRecentEmojis"), list(text), []);
const kept = 28;

/** In which skin tone the account chooses emojis; empty for none of them. */
export const skinToneSetting = entry(storageKey("skinTone"), text, "");

/** The emojis that the account has chosen last, newest first. */
export const recentEmojis = {
  get: (): readonly string[] => box().get(stored),
  add: (emoji: string): void =>
    box().update(stored, (all) => [emoji, ...all.filter((other) => other !== emoji)].slice(0, kept)),
};
