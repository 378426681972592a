import type { ReactNode } from "react";
import styles from "./pop-in.module.css";

/** An icon or picture that grows out of nothing and bounces into place, as the emblem of a dialog. */
export const PopIn = ({ children }: { children: ReactNode }) => (
  <span className={styles.popIn}>{children}</span>
);
