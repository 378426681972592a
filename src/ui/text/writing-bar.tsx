import IconKeyboard from "@tabler/icons-react/icons/IconKeyboard";
import IconMoodSmile from "@tabler/icons-react/icons/IconMoodSmile";
import IconSend2 from "@tabler/icons-react/icons/IconSend2";
import { type KeyboardEvent, type ReactNode, type RefObject, useEffect, useRef, useState } from "react";
import { cutAtCharacter } from "~/core/characters";
import { textDirection } from "~/core/text-direction";
import { IconButton } from "../buttons/icon-button";
import { EmojiPanel } from "../emoji/emoji-panel";
import { useBack } from "../navigation/navigation";
import { text } from "../texts";
import { isSendKey } from "./is-send-key";
import { useGrowingField } from "./use-growing-field";
import styles from "./writing-bar.module.css";

interface WritingBarProps {
  field: RefObject<HTMLTextAreaElement | null>;
  value: string;
  hint: string;
  /** Letters at most. */
  longest?: number;
  onChange: (value: string) => void;
  onSend: () => void;
  onFocus?: () => void;
  /** One message follows another: a phone's keyboard stays, and its Enter begins a new line. */
  isChat?: boolean;
  /** Stands before the field, such as the writer's picture. */
  before?: ReactNode;
  /** Buttons at the end of the field. */
  tools?: ReactNode;
  /** Stands in the field's place. */
  instead?: ReactNode;
  /** Stands in the place of the button that sends. */
  action?: ReactNode;
}

/** Where people write to others, at the bottom of a screen. Emojis can take the keyboard's place. */
export function WritingBar({ field, value, hint, longest, isChat = false, ...bar }: WritingBarProps) {
  const own = useRef<HTMLDivElement>(null);
  const [showsEmojis, setShowsEmojis] = useState(false);
  useGrowingField(field, value);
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

  const press = (event: KeyboardEvent) => {
    if (!isSendKey(event, isChat)) return;
    event.preventDefault();
    bar.onSend();
  };
  const toggleEmojis = () => {
    if (showsEmojis) field.current!.focus();
    else field.current!.blur();
    setShowsEmojis(!showsEmojis);
  };
  // What takes the field's place closes the panel for good.
  if (showsEmojis && bar.instead) setShowsEmojis(false);

  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: it answers nothing itself.
    <div
      ref={own}
      className={styles.bar}
      data-chat={isChat || undefined}
      data-emojis={showsEmojis || undefined}
      onMouseDown={(event) => isChat && event.target !== field.current && event.preventDefault()}
    >
      <div className={styles.writing}>
        {bar.before}
        <div className={styles.field}>
          {bar.instead || (
            <>
              <IconButton name={text(showsEmojis ? "Keyboard" : "Emojis")} onClick={toggleEmojis}>
                {showsEmojis ? <IconKeyboard size={24} /> : <IconMoodSmile size={24} />}
              </IconButton>
              <textarea
                ref={field}
                rows={1}
                dir={textDirection(value || hint)}
                value={value}
                maxLength={longest}
                placeholder={hint}
                aria-label={hint}
                autoComplete="off"
                autoCapitalize="sentences"
                enterKeyHint={isChat ? undefined : "send"}
                onChange={({ target }) =>
                  bar.onChange(longest ? cutAtCharacter(target.value, longest) : target.value)
                }
                onKeyDown={press}
                onFocus={() => {
                  setShowsEmojis(false);
                  bar.onFocus?.();
                }}
              />
              {bar.tools}
            </>
          )}
        </div>
        {bar.action || (
          <IconButton name={text("Send")} onClick={bar.onSend}>
            <IconSend2 size={26} color="var(--link)" />
          </IconButton>
        )}
      </div>
      {showsEmojis && <EmojiPanel field={field} />}
    </div>
  );
}
