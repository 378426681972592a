import { localDigits } from "~/core/translations";
import styles from "./place-in-post.module.css";

/** Lies on one of several pictures and videos of a post, and tells which of them it is. */
export const PlaceInPost = ({ index, count }: { index: number; count: number }) =>
  count > 1 && <span className={styles.place}>{localDigits(`${index + 1}/${count}`)}</span>;
