import type { TablerIcon } from "@tabler/icons-react";
import styles from "./buttons.module.css";

interface FloatingButtonProps {
  Icon: TablerIcon;
  onClick: () => void;
  children: string;
}

/** What most users come to a screen for; it lies over the screen's list. */
export const FloatingButton = ({ Icon, onClick, children }: FloatingButtonProps) => (
  <button type="button" className={styles.floating} onClick={onClick}>
    <Icon size={20} />
    {children}
  </button>
);
