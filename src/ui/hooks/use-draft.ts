import { useRef, useState } from "react";
import { drafts } from "~/data/account/drafts";

/** What the user is writing at a place. Whoever comes back goes on with it, also after the phone has closed the app. */
export function useDraft(place: string) {
  const [words, setWords] = useState(() => drafts.get(place));
  /** What the field holds by now, for what ends later. */
  const latest = useRef(words);
  const show = (words: string) => {
    latest.current = words;
    setWords(words);
  };
  const write = (words: string) => {
    show(words);
    drafts.put(place, words);
  };
  /** Empties the field. The words are kept until they are in other hands, and come back where nobody takes them. */
  const handOver = async (taken: Promise<boolean>) => {
    show("");
    if (await taken) drafts.put(place, latest.current);
    else write([words, latest.current].filter(Boolean).join("\n"));
  };
  return { words, write, handOver };
}
