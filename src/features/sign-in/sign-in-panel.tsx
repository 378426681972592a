import { type ReactNode, useEffect, useRef } from "react";
import { BackButton } from "~/ui/buttons/back-button";
import { useKeyboardHeight } from "~/ui/hooks/use-keyboard-height";
import { back } from "~/ui/navigation/navigation";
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
export function SignInPanel({ title, follows = false, children, lower }: SignInPanelProps) {
  const keyboard = useKeyboardHeight();
  const scroller = useRef<HTMLDivElement>(null);

  // Whatever room the keyboard leaves, the field that it writes into is in it.
  useEffect(() => {
    const field = document.activeElement;
    if (keyboard > 0 && scroller.current?.contains(field)) field?.scrollIntoView({ block: "center" });
  }, [keyboard]);

  return (
    <section className={styles.panel}>
      <div ref={scroller} className={styles.scroll}>
        <BackButton onClick={back} />
        <div className={styles.column} data-follows={follows}>
          <h1>{title}</h1>
          {children}
        </div>
      </div>
      <div className={styles.lower}>{lower}</div>
    </section>
  );
}
