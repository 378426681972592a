import type { ReactNode } from "react";
import { BackButton } from "../buttons/back-button";
import styles from "./frame.module.css";

/** The bar at the top of most screens; what it holds besides the title stands at its end. */
export function AppBar(props: { title: ReactNode; onBack?: () => void; children?: ReactNode }) {
  return (
    <header className={styles.appBar}>
      {props.onBack && <BackButton onClick={props.onBack} />}
      <h1>{props.title}</h1>
      {props.children}
    </header>
  );
}
