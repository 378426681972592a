import { text } from "../first-texts";
import styles from "./loading.module.css";

/** A shimmering shape that stands where something is still loading. */
export const Skeleton = (props: { width?: number | string; height?: number | string; radius?: number }) => (
  <span
    className={styles.skeleton}
    style={{ width: props.width, height: props.height, borderRadius: props.radius }}
  />
);

const times = (count: number) => Array.from({ length: count }, (_, index) => index);

/** Stands for a list of pages: an avatar, a name and a line under it. */
export const PlaceholderRows = ({ count = 20 }: { count?: number }) => (
  <div className={styles.rows} role="progressbar" aria-label={text("Loading")}>
    {times(count).map((index) => (
      <div key={index} className={styles.row}>
        <Skeleton width={60} height={60} radius={30} />
        <div>
          <Skeleton width={50} height={18} />
          <Skeleton width={80} height={10} />
        </div>
      </div>
    ))}
  </div>
);

/** Stands for a grid of posts. */
export const PlaceholderGrid = ({ count = 18, isStaggered = false }) => (
  <div
    className={styles.grid}
    data-staggered={isStaggered || undefined}
    role="progressbar"
    aria-label={text("Loading")}
  >
    {times(count).map((index) => (
      <Skeleton key={index} radius={10} />
    ))}
  </div>
);
