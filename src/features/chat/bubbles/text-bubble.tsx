import { useState } from "react";
import { cutAtCharacter } from "~/core/characters";
import { LinkedText } from "~/ui/text/linked-text";
import { text } from "../texts";
import { AnsweredStory } from "./answered-story";
import type { BubbleProps } from "./bubbles";
import styles from "./bubbles.module.css";

/** A longer text starts short: it would fill many screens. */
const [longest, short] = [1500, 1000];

/** What somebody has written, as text alone; its web addresses can be tapped. */
export function TextBubble({ message: { type, content, details } }: BubbleProps) {
  const [isWhole, setWhole] = useState(content.length <= longest);
  const length = isWhole ? undefined : cutAtCharacter(content, short).length;
  return (
    <>
      {type === "replyStory" && <AnsweredStory storyId={details?.metadata?.storyId ?? ""} />}
      <p className={styles.words}>
        <LinkedText isMessage text={content} length={length} />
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
