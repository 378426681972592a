import IconBackspace from "@tabler/icons-react/icons/IconBackspace";
import IconClock from "@tabler/icons-react/icons/IconClock";
import { type ReactNode, type RefObject, useEffect, useState } from "react";
import { whyMissing } from "~/core/missing-code";
import { showFailure } from "~/core/toast";
import { recentEmojis } from "~/data/settings/recent-emojis";
import { IconButton } from "../buttons/icon-button";
import { Spinner } from "../loading/spinner";
import { text } from "../texts";
import styles from "./emoji-panel.module.css";
import { eraseIn, typeInto } from "./type-into";

type Groups = typeof import("./emoji-groups").emojiGroups;

/** Emojis to choose from, in the keyboard's place. They go where the field's cursor is. */
export function EmojiPanel({ field }: { field: RefObject<HTMLTextAreaElement | null> }) {
  const [groups, setGroups] = useState<Groups>([]);
  // They keep their order while the user chooses.
  const [recent] = useState(recentEmojis.get);
  const [shown, show] = useState(recent.length > 0 ? 0 : 1);
  useEffect(() => {
    import("./emoji-groups").then(
      ({ emojiGroups }) => setGroups(emojiGroups),
      () => whyMissing().then(showFailure),
    );
  }, []);

  const tabs: readonly { name: string; icon: ReactNode; emojis: readonly string[] }[] = [
    { name: text("Recent"), icon: <IconClock size={22} />, emojis: recent },
    ...groups.map(({ name, emojis }) => ({ name: name(), icon: emojis[0], emojis })),
  ];
  const emojis = tabs[shown]?.emojis;
  const choose = (emoji: string) => {
    typeInto(field.current!, emoji);
    recentEmojis.add(emoji);
  };
  return (
    <div className={styles.panel}>
      <div className={styles.tabs}>
        <div role="tablist" aria-label={text("Emojis")}>
          {tabs.map(({ name, icon }, index) => (
            <button
              key={name}
              type="button"
              role="tab"
              aria-selected={index === shown}
              aria-label={name}
              onClick={() => show(index)}
            >
              {icon}
            </button>
          ))}
        </div>
        <IconButton name={text("Erase")} onClick={() => eraseIn(field.current!)}>
          <IconBackspace size={24} />
        </IconButton>
      </div>
      <div key={shown} className={styles.emojis} role="tabpanel" aria-label={tabs[shown]?.name}>
        {emojis?.map((emoji) => (
          <button key={emoji} type="button" onClick={() => choose(emoji)}>
            {emoji}
          </button>
        )) ?? <Spinner size={28} />}
        {emojis?.length === 0 && <p>{text("No recent emojis")}</p>}
      </div>
    </div>
  );
}
