import { text } from "../first-texts";
import styles from "./lists.module.css";

/** Refreshes a list for those who come with the keyboard; nobody else sees it. */
export const RefreshButton = ({ onRefresh }: { onRefresh: () => void }) => (
  <button type="button" className={styles.refresh} onClick={onRefresh}>
    {text("Refresh")}
  </button>
);
