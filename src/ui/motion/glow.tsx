import type { ReactNode } from "react";
import styles from "./glow.module.css";

interface GlowProps {
  /** How far it reaches. */
  radius: number;
  color: string;
  children: ReactNode;
}

/** Two circles of light that spread behind a small icon and fade, again and again. */
export const Glow = ({ radius, color, children }: GlowProps) => (
  <span className={styles.glow} style={{ width: 2 * radius, height: 2 * radius, "--glow": color } as object}>
    {children}
  </span>
);
