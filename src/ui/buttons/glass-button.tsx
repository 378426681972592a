import type { ComponentProps } from "react";
import styles from "./buttons.module.css";

interface GlassButtonProps extends ComponentProps<"button"> {
  /** What it does, where it shows only an icon. */
  name?: string;
}

/** A button that lies on a picture. */
export const GlassButton = ({ name, className = "", ...rest }: GlassButtonProps) => (
  <button type="button" aria-label={name} className={`${styles.glass} ${className}`} {...rest} />
);
