import type { ReactNode } from "react";
import styles from "./buttons.module.css";

/** A button that shows only an icon; `name` tells what it does to those who don't see it. */
export function IconButton(props: { name: string; onClick: () => void; children: ReactNode }) {
  return (
    <button type="button" className={styles.icon} aria-label={props.name} onClick={props.onClick}>
      {props.children}
    </button>
  );
}
