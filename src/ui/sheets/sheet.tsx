import type { ReactNode } from "react";
import { type Opened, open } from "../navigation/navigation";
import styles from "./sheets.module.css";

interface SheetOptions {
  label?: string;
  /** How much of the screen it takes, such as "85dvh". Otherwise it is as high as what it holds. */
  height?: string;
}

/** Shows that a sheet can be dragged down. */
export const SheetHandle = () => <div className={styles.handle} />;

/** Opens a sheet at the lower edge; what lies behind it stays bright. */
export const openSheet = <Result = void>(
  content: (opened: Opened<Result>) => ReactNode,
  { label, height }: SheetOptions = {},
): Opened<Result> =>
  open<Result>(
    "sheet",
    (opened) => (
      <div className={styles.sheet} style={{ height }}>
        {content(opened)}
      </div>
    ),
    { dims: false, label },
  );
