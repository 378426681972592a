import type { ReactNode } from "react";
import { type TextKey, text } from "~/core/translations";
import { back } from "~/ui/navigation";
import { TavloAppBar } from "~/ui/small/tavlo-app-bar";
import styles from "./settings.module.css";

/** The frame of each screen of the settings. */
export function SettingScreen({ title, children }: { title: TextKey; children: ReactNode }) {
  return (
    <div className={styles.screen}>
      <TavloAppBar title={text(title)} onBack={back} />
      {children}
    </div>
  );
}
