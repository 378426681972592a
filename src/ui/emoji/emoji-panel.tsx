import IconBackspace from "@tabler/icons-react/icons/IconBackspace";
import IconClock from "@tabler/icons-react/icons/IconClock";
import { type ReactNode, type RefObject, useEffect, useState } from "react";
import { whyMissing } from "~/core/missing-code";
import { showFailure } from "~/core/toast";
import { box } from "~/data/session/session";
import { recentEmojis, skinToneSetting } from "~/data/settings/recent-emojis";
import { IconButton } from "../buttons/icon-button";
import { Spinner } from "../loading/spinner";
import { text } from "../texts";
import styles from "./emoji-panel.module.css";
import { eraseIn, typeInto } from "./type-into";

type Emojis = typeof import("./emoji-groups");

/** Emojis to choose from, in the keyboard's place. They go where the field's cursor is. */
export function EmojiPanel({ field }: { field: RefObject<HTMLTextAreaElement | null> }) {
  const [all, setAll] = useState<Emojis | null>(null);
  // They keep their order while the user chooses.
  const [recent] = useState(recentEmojis.get);
  const [shown, show] = useState(recent.length > 0 ? 0 : 1);
  const [tone, setTone] = useState(() => box().get(skinToneSetting));
  useEffect(() => {
    import("./emoji-groups").then(setAll, () => whyMissing().then(showFailure));
  }, []);

  const tabs: readonly { name: string; icon: ReactNode; emojis: readonly string[]; hasSkin?: boolean }[] = [
    { name: text("Recent"), icon: <IconClock size={22} />, emojis: recent },
    ...(all?.emojiGroups ?? []).map(({ name, emojis, hasSkin }) => ({
      ...{ name: name(), icon: emojis[0], hasSkin },
      emojis: emojis.map((emoji) => all!.inSkinTone(emoji, tone)),
    })),
  ];
  const emojis = tabs[shown]?.emojis;
  const choose = (emoji: string) => {
    typeInto(field.current!, emoji);
    recentEmojis.add(emoji);
  };
  const chooseTone = (tone: string) => {
    setTone(tone);
    box().put(skinToneSetting, tone);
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
        {tabs[shown]?.hasSkin && (
          <fieldset className={styles.tones} aria-label={text("Skin tone")}>
            {all!.skinTones.map((one) => (
              <button key={one} type="button" aria-pressed={one === tone} onClick={() => chooseTone(one)}>
                {all!.inSkinTone("✋", one)}
              </button>
            ))}
          </fieldset>
        )}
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
