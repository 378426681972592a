import IconSend2 from "@tabler/icons-react/icons/IconSend2";
import { type KeyboardEvent, useRef, useState } from "react";
import { textDirection } from "~/core/text-direction";
import type { LiveChat } from "~/data/chat/live-chat";
import { IconButton } from "~/ui/buttons/icon-button";
import { useGrowingField } from "~/ui/text/use-growing-field";
import { text } from "../texts";
import styles from "./composer.module.css";
import { tools } from "./tools";

/** On a phone's keyboard Enter begins a new line. */
const hasMouse = () => matchMedia("(hover: hover) and (pointer: fine)").matches;

interface ComposerProps {
  chat: LiveChat;
  onSent: () => void;
}

/** Where a message is written. What isn't sent is found again in the same conversation. */
export function Composer({ chat, onSent }: ComposerProps) {
  const field = useRef<HTMLTextAreaElement>(null);
  const [words, setWords] = useState(chat.draft);
  useGrowingField(field, words);

  const write = (words: string) => {
    setWords(words);
    chat.draft = words;
  };
  const send = () => {
    if (!words) return;
    write("");
    void chat.say(words);
    onSent();
  };
  const press = (event: KeyboardEvent) => {
    if (event.key !== "Enter" || event.shiftKey || event.nativeEvent.isComposing || !hasMouse()) return;
    event.preventDefault();
    send();
  };

  return (
    // The keyboard stays while the user sends.
    // biome-ignore lint/a11y/noStaticElementInteractions: it answers nothing itself.
    <div
      className={styles.composer}
      onMouseDown={(event) => event.target !== field.current && event.preventDefault()}
    >
      <div className={styles.field}>
        <textarea
          ref={field}
          rows={1}
          dir={textDirection(words || text("Message…"))}
          value={words}
          placeholder={text("Message…")}
          aria-label={text("Message…")}
          autoComplete="off"
          autoCapitalize="sentences"
          onChange={({ target }) => write(target.value)}
          onKeyDown={press}
        />
        {tools.map(({ name, Icon, use }) => (
          <IconButton key={name()} name={name()} onClick={() => use(chat)}>
            <Icon size={24} />
          </IconButton>
        ))}
      </div>
      <IconButton name={text("Send")} onClick={send}>
        <IconSend2 size={26} color="var(--link)" />
      </IconButton>
    </div>
  );
}
