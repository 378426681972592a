import { text } from "../first-texts";
import styles from "./loading.module.css";

/** Three dots in place of a button's label while its act is under way. */
export const BouncingDots = () => (
  <span className={styles.dots} role="img" aria-label={text("Loading")}>
    <i />
    <i />
    <i />
  </span>
);
