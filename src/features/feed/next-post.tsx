/*
 * Fills the page behind the last post, either with a grey sketch of a post while more are loading
 * or with the failure that stopped them. The failure goes first, so the two never show together.
 */
import type { Failure } from "~/core/outcome";
import { FailureNotice } from "~/ui/loading/notice";
import { Skeleton } from "~/ui/loading/skeleton";
import styles from "./feed.module.css";
import { text } from "./first-texts";

interface NextPostProps {
  /** Why they didn't come. */
  failure: Failure | null;
  /**
   * The pager doesn't ask for more by itself while a failure stands, so this is how loading goes
   * on.
   */
  onRetry: () => void;
}

/** Stands after the last post until the next ones have come. */
export function NextPost({ failure, onRetry }: NextPostProps) {
  if (failure) return <FailureNotice failure={failure} onRetry={onRetry} />;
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
