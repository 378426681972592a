import type { ComponentProps } from "react";
import styles from "./canvas.module.css";

/** Darkens a canvas for an editor of what lies there, which keeps above the keyboard. */
export const OverCanvas = (props: ComponentProps<"div">) => <div {...props} className={styles.over} />;
