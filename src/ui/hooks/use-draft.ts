import { useState } from "react";
import { drafts } from "~/data/account/drafts";

/** What the user is writing at a place. Whoever comes back goes on with it, also after the phone has closed the app. */
export function useDraft(place: string) {
  const [words, setWords] = useState(() => drafts.get(place));
  const write = (words: string) => {
    setWords(words);
    drafts.put(place, words);
  };
  /** Empties the field. The words are kept until they are in other hands, and come back where nobody takes them. */
  const handOver = async (taken: Promise<boolean>) => {
    setWords("");
    const isTaken = await taken;
    const now = drafts.get(place);
    const typed = now === words ? "" : now;
    write(isTaken ? typed : [words, typed].filter(Boolean).join("\n"));
  };
  return { words, write, handOver };
}
