import IconArrowLeft from "@tabler/icons-react/icons/IconArrowLeft";
import type { ReactNode } from "react";
import { text } from "~/core/translations";
import { IconButton } from "~/ui/buttons/icon-button";
import { back } from "~/ui/navigation";
import { useKeyboardHeight } from "~/ui/use-keyboard-height";
import styles from "./sign-in.module.css";

interface SignInPanelProps {
  title: string;
  /** Comes in after another step. */
  follows?: boolean;
  children: ReactNode;
  /** Stays in reach above the keyboard. */
  lower: ReactNode;
}

/** The frame of each step. */
export const SignInPanel = ({ title, follows = false, children, lower }: SignInPanelProps) => (
  <section className={styles.panel} style={{ paddingBottom: useKeyboardHeight() }}>
    <div className={styles.scroll}>
      <IconButton name={text("Back")} onClick={back}>
        <IconArrowLeft size={25} />
      </IconButton>
      <div className={styles.column} data-follows={follows}>
        <h1>{title}</h1>
        {children}
      </div>
    </div>
    <div className={styles.lower}>{lower}</div>
  </section>
);
