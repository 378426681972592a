import type { ReactNode } from "react";
import { BackButton } from "../buttons/back-button";
import styles from "./frame.module.css";

/** The bar of a screen that begins with a search field. What is suggested there lies over the rest. */
export const SearchBar = ({ onBack, children }: { onBack?: () => void; children: ReactNode }) => (
  <search className={styles.searchBar}>
    {onBack && <BackButton onClick={onBack} />}
    {children}
  </search>
);
