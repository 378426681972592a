import IconArrowLeft from "@tabler/icons-react/icons/IconArrowLeft";
import type { ReactNode } from "react";
import { IconButton } from "../buttons/icon-button";
import { text } from "../texts";
import styles from "./small.module.css";

/** The bar at the top of most screens; what it holds besides the title stands at its end. */
export function AppBar(props: { title: string; onBack?: () => void; children?: ReactNode }) {
  return (
    <header className={styles.appBar}>
      {props.onBack && (
        <IconButton name={text("Back")} onClick={props.onBack}>
          <IconArrowLeft size={25} />
        </IconButton>
      )}
      <h1>{props.title}</h1>
      {props.children}
    </header>
  );
}
