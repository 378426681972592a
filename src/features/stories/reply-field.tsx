import IconSend2 from "@tabler/icons-react/icons/IconSend2";
import { type FocusEvent, type KeyboardEvent, useEffect, useRef, useState } from "react";
import { cutAtCharacter } from "~/core/characters";
import { textDirection } from "~/core/text-direction";
import type { Page } from "~/data/people/page";
import { IconButton } from "~/ui/buttons/icon-button";
import { useDraft } from "~/ui/hooks/use-draft";
import { useKeyboardHeight } from "~/ui/hooks/use-keyboard-height";
import { useBack } from "~/ui/navigation/navigation";
import { isSendKey } from "~/ui/text/is-send-key";
import { useGrowingField } from "~/ui/text/use-growing-field";
import { answerStory } from "./answer-story";
import styles from "./reply-field.module.css";
import { text } from "./texts";

const longest = 100;
/** A tap sends one of them. */
const quickAnswers = ["❤️", "😂", "😍", "😮", "😢", "👏"];

const leaveField = () => (document.activeElement as HTMLElement | null)?.blur();

interface ReplyFieldProps {
  /** Who gets the answer, as a chat message. */
  peer: Page;
  storyId: string;
  /** Told when the user begins to write, and when that is over. */
  onWriting?: (isWriting: boolean) => void;
  onSent?: () => void;
}

/** Where a story is answered. What isn't sent stays there. */
export function ReplyField({ peer, storyId, onWriting, onSent }: ReplyFieldProps) {
  const field = useRef<HTMLTextAreaElement>(null);
  const [isInUse, setInUse] = useState(false);
  const { words, write, handOver } = useDraft(`story ${storyId} ${peer.pageId}`);
  useGrowingField(field, words);

  // Back ends the writing. On a phone it closes the keyboard, of which nobody else tells.
  const isKeyboardOpen = useKeyboardHeight() > 0;
  useEffect(() => (isKeyboardOpen ? leaveField : undefined), [isKeyboardOpen]);
  useBack(() => {
    const isWriting = document.activeElement === field.current;
    if (isWriting) leaveField();
    return isWriting;
  });

  const send = async (answer: string) => {
    const sent = answerStory(peer, storyId, answer);
    leaveField();
    onSent?.();
    await sent;
    return true;
  };
  const sendMessage = () => {
    if (words.trim()) void handOver(send(words));
  };
  const press = (event: KeyboardEvent) => {
    if (!isSendKey(event, true)) return;
    event.preventDefault();
    sendMessage();
  };
  const use = (isInUse: boolean) => {
    setInUse(isInUse);
    onWriting?.(isInUse);
  };
  const leave = ({ currentTarget, relatedTarget }: FocusEvent) => {
    if (!currentTarget.contains(relatedTarget)) use(false);
  };
  return (
    <section
      className={styles.reply}
      data-brief={onWriting !== undefined}
      aria-label={text("Reply")}
      onFocus={() => use(true)}
      onBlur={leave}
    >
      {/* Over a story they come with the keyboard. */}
      {(isInUse || !onWriting) && (
        <div className={styles.quick}>
          {quickAnswers.map((answer) => (
            <button
              key={answer}
              type="button"
              // The field keeps its focus, and this its place, until the tap has come.
              onMouseDown={(event) => event.preventDefault()}
              onClick={() => void send(answer)}
            >
              {answer}
            </button>
          ))}
        </div>
      )}
      <div className={styles.writing}>
        <textarea
          ref={field}
          rows={1}
          dir={textDirection(words || text("Message…"))}
          value={words}
          maxLength={longest}
          placeholder={text("Message…")}
          aria-label={text("Message…")}
          autoComplete="off"
          autoCapitalize="sentences"
          onChange={({ target }) => write(cutAtCharacter(target.value, longest))}
          onKeyDown={press}
        />
        <IconButton name={text("Send")} onClick={sendMessage}>
          <IconSend2 size={26} />
        </IconButton>
      </div>
    </section>
  );
}
