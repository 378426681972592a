import { useState } from "react";
import { cutAtCharacter } from "~/core/characters";
import { LinkedText } from "~/ui/text/linked-text";
import { text } from "../texts";
import { AnsweredStory } from "./answered-story";
import type { BubbleProps } from "./bubbles";
import styles from "./bubbles.module.css";

/** How much of a text shows until its reader asks for more: a page of it would fill many screens. */
function shortLength(text: string): number {
  const thirtyLines = /^(?:.*\n){30}/.exec(text)?.[0].length ?? text.length;
  return cutAtCharacter(text, text.length > 1500 ? Math.min(thirtyLines, 1000) : thirtyLines).length;
}

/** What somebody has written, as text alone; its web addresses can be tapped. */
export function TextBubble({ message: { type, content, details } }: BubbleProps) {
  const [length, setLength] = useState(() => shortLength(content));
  const isWhole = length === content.length;
  return (
    <>
      {type === "replyStory" && <AnsweredStory storyId={details?.metadata?.storyId ?? ""} />}
      <p className={styles.words}>
        <LinkedText isMessage text={content} length={length} />
        {!isWhole && "…"}
      </p>
      {!isWhole && (
        <button type="button" className={styles.more} onClick={() => setLength(content.length)}>
          {text("More")}
        </button>
      )}
    </>
  );
}
