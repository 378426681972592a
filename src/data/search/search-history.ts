import { storageKey } from "~/core/storage-keys";
import { list, text } from "../record";
import { box } from "../session/session";
import { entry } from "../store/box";

const terms = (key: Parameters<typeof storageKey>[0]) => entry(storageKey(key), list(text), []);

const histories = {
  posts: terms("dBKeysSearchPostHistory"),
  users: terms("dBKeysSearchUserHistory"),
  hashtags: terms("dBKeysSearchHashtagHistory"),
  music: terms("dBKeysSearchMusicHistory"),
};

export type SearchKind = keyof typeof histories;

const kept = 5;

/** The last terms that the account has searched for, newest first. */
export const searchHistory = {
  get: (kind: SearchKind): readonly string[] => box().get(histories[kind]),

  /** Called as the user submits a search. */
  add(kind: SearchKind, typed: string): void {
    const term = kind === "hashtags" ? `#${typed.replace(/^#/, "")}` : typed;
    const known = searchHistory.get(kind);
    if (typed && !known.includes(term)) box().put(histories[kind], [term, ...known].slice(0, kept));
  },

  remove(kind: SearchKind, term: string): void {
    const others = searchHistory.get(kind).filter((known) => known !== term);
    box().put(histories[kind], others);
  },
};
