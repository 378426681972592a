import { IconTools } from "@tabler/icons-react";
import { text } from "~/core/translations";
import styles from "./coming-soon.module.css";

/** Stands where a screen will come. */
export function ComingSoon({ title }: { title: string }) {
  return (
    <div className={styles.notice}>
      <IconTools size={44} />
      <h2>{title}</h2>
      <p>{text("We are still building this part of Tavlo.")}</p>
    </div>
  );
}
