import IconKeyboard from "@tabler/icons-react/icons/IconKeyboard";
import IconMoodSmile from "@tabler/icons-react/icons/IconMoodSmile";
import IconSend2 from "@tabler/icons-react/icons/IconSend2";
import { type KeyboardEvent, type RefObject, useEffect, useRef, useState } from "react";
import { cutAtCharacter } from "~/core/characters";
import type { Outcome } from "~/core/outcome";
import { textDirection } from "~/core/text-direction";
import { profilePicture } from "~/data/account/profile-picture";
import { session } from "~/data/account/session";
import { PageAvatar } from "~/ui/avatars/page-avatar";
import { IconButton } from "~/ui/buttons/icon-button";
import { EmojiPanel } from "~/ui/emoji/emoji-panel";
import { useIsSignedIn } from "~/ui/hooks/use-is-signed-in";
import { useBack } from "~/ui/navigation/navigation";
import { ensureSignedIn } from "~/ui/navigation/sign-in-gate";
import { useGrowingField } from "~/ui/text/use-growing-field";
import styles from "./comments.module.css";
import { text } from "./texts";

const longest = 500;

interface CommentComposerProps {
  field: RefObject<HTMLTextAreaElement | null>;
  onSend: (message: string) => Promise<Outcome<unknown>>;
}

/** Where a comment is written. A text that can't be sent stays there. */
export function CommentComposer({ field, onSend }: CommentComposerProps) {
  const [message, setMessage] = useState("");
  const [showsEmojis, setShowsEmojis] = useState(false);
  const isSignedIn = useIsSignedIn();

  useGrowingField(field, message);
  const own = useRef<HTMLDivElement>(null);
  useEffect(() => {
    if (!showsEmojis) return;
    // A tap beside it closes the panel, as it would a keyboard.
    const close = ({ target }: PointerEvent) => {
      if (!own.current!.contains(target as Node)) setShowsEmojis(false);
    };
    document.addEventListener("pointerup", close);
    return () => document.removeEventListener("pointerup", close);
  }, [showsEmojis]);
  useBack(() => {
    setShowsEmojis(false);
    return showsEmojis;
  });

  const send = async () => {
    if (!message.trim()) return;
    if (!(await ensureSignedIn())) return;
    setMessage("");
    const outcome = await onSend(message);
    if (outcome.ok) return;
    // By now the user may have gone on writing.
    setMessage((typed) => (typed ? `${message}\n${typed}` : message));
  };
  const press = (event: KeyboardEvent) => {
    if (event.key !== "Enter" || event.shiftKey || event.nativeEvent.isComposing) return;
    event.preventDefault();
    void send();
  };
  const toggleEmojis = () => {
    if (showsEmojis) field.current!.focus();
    else field.current!.blur();
    setShowsEmojis(!showsEmojis);
  };

  return (
    <div ref={own} className={styles.composer} data-emojis={showsEmojis || undefined}>
      <div className={styles.writing}>
        <PageAvatar name={isSignedIn ? session().userName : null} picture={profilePicture.link} radius={17} />
        <div className={styles.field}>
          <IconButton name={text(showsEmojis ? "Keyboard" : "Emojis")} onClick={toggleEmojis}>
            {showsEmojis ? <IconKeyboard size={24} /> : <IconMoodSmile size={24} />}
          </IconButton>
          <textarea
            ref={field}
            rows={1}
            dir={textDirection(message || text("Write a comment…"))}
            value={message}
            maxLength={longest}
            placeholder={text("Write a comment…")}
            aria-label={text("Write a comment…")}
            autoComplete="off"
            autoCapitalize="sentences"
            enterKeyHint="send"
            onChange={({ target }) => setMessage(cutAtCharacter(target.value, longest))}
            onKeyDown={press}
            onFocus={() => setShowsEmojis(false)}
          />
        </div>
        <IconButton name={text("Send")} onClick={() => void send()}>
          <IconSend2 size={26} color="var(--primary)" />
        </IconButton>
      </div>
      {showsEmojis && <EmojiPanel field={field} />}
    </div>
  );
}
