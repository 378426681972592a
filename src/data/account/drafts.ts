import { storageKey } from "~/core/storage-keys";
import { type Infer, list, record, text, truth } from "../record";
import { type Box, entry } from "../store/box";
import { box, session } from "./session";

/** `place` tells where the words stand, such as in the chat with a peer. A signed-out account's aren't a guest's. */
const Draft = record({ place: text, words: text, isOfGuest: truth }, 51);
type Draft = Infer<typeof Draft>;

const kept = entry(storageKey("drafts"), list(Draft), []);
const mostKept = 50;

const isOwn = ({ isOfGuest }: Draft): boolean => isOfGuest !== session().hasToken;

/** What the user is writing to others and hasn't sent. A phone may close the app at any time. */
export const drafts = {
  get: (place: string): string =>
    box()
      .get(kept)
      .find((draft) => draft.place === place && isOwn(draft))?.words ?? "",

  areThere: (): boolean => box().get(kept).some(isOwn),

  put(place: string, words: string): void {
    if (words === drafts.get(place)) return;
    box().update(kept, (all) => {
      const others = all.filter((draft) => draft.place !== place || !isOwn(draft));
      const draft = { place, words, isOfGuest: !session().hasToken };
      return words ? [draft, ...others].slice(0, mostKept) : others;
    });
  },

  /** Whoever signs in goes on with what they were writing as a guest. */
  takeAlong(account: Box): void {
    const all = box().get(kept);
    const begun = all.filter(({ isOfGuest }) => isOfGuest);
    if (begun.length === 0) return;
    box().put(
      kept,
      all.filter(({ isOfGuest }) => !isOfGuest),
    );
    account.update(kept, (own) => [...begun.map((draft) => ({ ...draft, isOfGuest: false })), ...own]);
  },
};
