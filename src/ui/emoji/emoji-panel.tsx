import IconBackspace from "@tabler/icons-react/icons/IconBackspace";
import IconClock from "@tabler/icons-react/icons/IconClock";
import { type ReactNode, type RefObject, useEffect, useState } from "react";
import { showToastTimeOut } from "~/core/toast";
import { nameText, text } from "~/core/translations";
import { recentEmojis } from "~/data/store/recent-emojis";
import { IconButton } from "../buttons/icon-button";
import { Spinner } from "../loading/spinner";
import styles from "./emoji-panel.module.css";
import { eraseIn, typeInto } from "./type-into";

type Groups = typeof import("./emoji-groups").emojiGroups;

const recents = "Recents";

/** Emojis to choose from, in the keyboard's place. They go where the field's cursor is. */
export function EmojiPanel({ field }: { field: RefObject<HTMLTextAreaElement | null> }) {
  const [groups, setGroups] = useState<Groups | null>(null);
  // They keep their order while the user chooses.
  const [recent] = useState(recentEmojis.get);
  const [shown, show] = useState(recent.length > 0 ? recents : "Smileys & Emotion");
  useEffect(() => {
    import("./emoji-groups").then(({ emojiGroups }) => setGroups(emojiGroups), showToastTimeOut);
  }, []);

  const choose = (emoji: string) => {
    typeInto(field.current!, emoji);
    recentEmojis.add(emoji);
  };
  const tab = (name: string, icon: ReactNode) => (
    <button
      key={name}
      type="button"
      role="tab"
      aria-selected={name === shown}
      aria-label={nameText(name)}
      onClick={() => show(name)}
    >
      {icon}
    </button>
  );
  const emojis = shown === recents ? recent : groups?.find(({ name }) => name === shown)?.emojis;
  return (
    <div className={styles.panel}>
      <div className={styles.tabs}>
        <div role="tablist" aria-label={text("Emojis")}>
          {tab(recents, <IconClock size={22} />)}
          {groups?.map(({ name, emojis }) => tab(name, emojis[0]))}
        </div>
        <IconButton name={text("Erase")} onClick={() => eraseIn(field.current!)}>
          <IconBackspace size={24} />
        </IconButton>
      </div>
      <div key={shown} className={styles.emojis} role="tabpanel" aria-label={nameText(shown)}>
        {emojis?.map((emoji) => (
          <button key={emoji} type="button" onClick={() => choose(emoji)}>
            {emoji}
          </button>
        )) ?? <Spinner size={28} />}
        {emojis?.length === 0 && <p>{text("No Recents")}</p>}
      </div>
    </div>
  );
}
