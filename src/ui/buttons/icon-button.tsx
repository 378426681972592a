import type { MouseEvent, PointerEvent, ReactNode } from "react";
import styles from "./buttons.module.css";

interface IconButtonProps {
  /** Tells what it does to those who don't see it. */
  name: string;
  onClick: (event: MouseEvent) => void;
  onPointerDown?: (event: PointerEvent) => void;
  onContextMenu?: (event: MouseEvent) => void;
  children: ReactNode;
}

/** A button that shows only an icon. */
export const IconButton = ({ name, ...rest }: IconButtonProps) => (
  <button type="button" className={styles.icon} aria-label={name} {...rest} />
);
