import { text } from "~/core/translations";
import { Skeleton } from "~/ui/loading/skeleton";
import { RetryNotice } from "~/ui/small/notice";
import styles from "./feed.module.css";

interface NextPostProps {
  hasFailed: boolean;
  onRetry: () => void;
}

/** Stands after the last post until the next ones have come. */
export function NextPost({ hasFailed, onRetry }: NextPostProps) {
  if (hasFailed) return <RetryNotice onRetry={onRetry} />;
  return (
    <div className={styles.nextPost} role="progressbar" aria-label={text("Loading")}>
      <Skeleton width={30} height={30} radius={15} />
      <Skeleton width={50} height={50} radius={10} />
      <div>
        <Skeleton width={60} height={60} radius={30} />
        <Skeleton width={40} height={40} radius={10} />
        <Skeleton width={40} height={40} radius={10} />
        <Skeleton width={40} height={40} radius={10} />
      </div>
    </div>
  );
}
