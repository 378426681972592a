import type { TablerIcon } from "@tabler/icons-react";
import { useRef } from "react";
import type { Hint } from "~/data/settings/hints";
import { useHint } from "../hints/use-hint";
import type { Opened } from "../navigation/navigation";
import { text } from "../texts";
import { openSheet, SheetHandle } from "./sheet";
import styles from "./sheets.module.css";

/** One action of a menu. */
export interface MenuAction {
  title: string;
  icon: TablerIcon;
  onClick: () => unknown;
  /** The sheet closes before an action, but stays for this one. */
  staysOpen?: boolean;
  /** Explains the action the first time that the account sees it. */
  guide?: { hint: Hint; text: string; image?: string };
}

/**
 * A menu at the lower edge: round icons, three in a row. `about` names whom or what they change, `note` says what
 * their titles can't.
 */
export const showActionSheet = (items: readonly MenuAction[], about?: string, note?: string): Opened<void> =>
  openSheet(
    (sheet) => (
      <>
        <SheetHandle />
        {about && <h2 className={styles.about}>{about}</h2>}
        <ul className={styles.actions}>
          {items.map((item) => (
            <li key={item.title}>
              <Action item={item} sheet={sheet} />
            </li>
          ))}
        </ul>
        {note && (
          <p className={styles.note} dir="auto">
            {note}
          </p>
        )}
      </>
    ),
    { label: about ?? text("Menu") },
  );

function Action({ item, sheet }: { item: MenuAction; sheet: Opened<void> }) {
  const { title, icon: Icon, guide, onClick, staysOpen = false } = item;
  const button = useRef<HTMLButtonElement>(null);

  // By then the sheet has risen.
  useHint(guide?.hint, () => [{ ...guide!, target: button.current, title }], 300);

  const act = () => {
    if (!staysOpen) sheet.close();
    void onClick();
  };
  return (
    <button ref={button} type="button" className={styles.action} onClick={act}>
      <span className={styles.circle}>
        <Icon size={24} />
      </span>
      <span>{title}</span>
    </button>
  );
}
