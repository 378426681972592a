import { storageKey } from "~/core/storage-keys";
import { list, record, text } from "../record";
import { box, session } from "../session/session";
import { type Box, entry } from "../store/box";

/** `place` tells where the words stand, such as in the chat with a peer. */
const Draft = record({ place: text, words: text }, 51);

const kept = entry(storageKey("drafts"), list(Draft), []);
const mostKept = 50;

/** What the user is writing to others and hasn't sent. A phone may close the app at any time. */
export const drafts = {
  get: (place: string): string =>
    box()
      .get(kept)
      .find((draft) => draft.place === place)?.words ?? "",

  areThere: (): boolean => box().get(kept).length > 0,

  put(place: string, words: string): void {
    if (words === drafts.get(place)) return;
    box().update(kept, (all) => {
      const others = all.filter((draft) => draft.place !== place);
      return words ? [{ place, words }, ...others].slice(0, mostKept) : others;
    });
  },

  /** Whoever signs in goes on with what they were writing as a guest. */
  takeAlong(account: Box): void {
    if (session().hasToken) return;
    const begun = box().get(kept);
    box().delete(kept);
    account.update(kept, (own) => [...begun, ...own]);
  },
};
