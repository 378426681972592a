import type { ReactNode } from "react";
import { PillButton } from "~/ui/buttons/action-buttons";
import { BackButton } from "~/ui/buttons/back-button";
import { back } from "~/ui/navigation/navigation";
import { SafeArea } from "~/ui/navigation/safe-area";
import styles from "./creation-frame.module.css";

interface CreationFrameProps {
  title: string;
  /** Leads on, at the end of the bar. */
  done?: { name: string; onClick: () => void; isOff?: boolean; isBusy?: boolean };
  children: ReactNode;
}

/**
 * The frame of every step and tool of the creation flow: dark and full-screen, with the ways back and on. Its Back is
 * the phone's: `useBack` answers both.
 */
export function CreationFrame({ title, done, children }: CreationFrameProps) {
  return (
    <div className={styles.frame} data-theme="dark">
      <SafeArea>
        <header className={styles.bar}>
          <BackButton onClick={back} />
          <h1>{title}</h1>
          {done && (
            <PillButton filled disabled={done.isOff} busy={done.isBusy} onClick={done.onClick}>
              {done.name}
            </PillButton>
          )}
        </header>
        {children}
      </SafeArea>
    </div>
  );
}
