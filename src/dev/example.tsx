import type { ReactNode } from "react";
import styles from "./gallery.module.css";

/** One state, or a few that belong together, under a heading. */
export function Example({ title, children }: { title: string; children: ReactNode }) {
  return (
    <section className={styles.example}>
      <h2>{title}</h2>
      <div>{children}</div>
    </section>
  );
}
