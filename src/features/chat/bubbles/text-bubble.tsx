import { useState } from "react";
import { cutAtCharacter } from "~/core/characters";
import { wordsDirection } from "~/core/text-direction";
import { LinkedText } from "~/ui/text/linked-text";
import { text } from "../texts";
import type { BubbleKind } from "./bubble-kind";
import styles from "./bubbles.module.css";

/** A longer text starts short: it would fill many screens. */
const [longest, short] = [1500, 1000];

/** What somebody has written, as text alone; its web addresses can be tapped. */
export function Words({ children: words }: { children: string }) {
  const [isWhole, setWhole] = useState(words.length <= longest);
  return (
    <>
      <p className={styles.words} dir={wordsDirection(words)}>
        <LinkedText
          isMessage
          text={words}
          length={isWhole ? undefined : cutAtCharacter(words, short).length}
        />
        {!isWhole && "…"}
      </p>
      {!isWhole && (
        <button type="button" className={styles.more} onClick={() => setWhole(true)}>
          {text("More")}
        </button>
      )}
    </>
  );
}

export const textBubble: BubbleKind = {
  shows: ({ type }) => type === "text",
  Content: ({ message }) => <Words>{message.content}</Words>,
};
