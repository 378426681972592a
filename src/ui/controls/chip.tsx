import styles from "./controls.module.css";

/** One of a row of texts that are filled and outlined in turn. */
export const Chip = ({ text, index }: { text: string; index: number }) => (
  <span className={`${styles.chip} ${index % 2 === 0 ? styles.chipFilled : ""}`}>{text}</span>
);
