import { localDigits, text } from "~/core/translations";
import type { PostOnShow } from "./post-on-show";
import { PostOwner } from "./post-owner";
import styles from "./side-column.module.css";
import { sideOperations } from "./side-operations";

/** Whose post it is, and what can be done with it. */
export const SideColumn = (shown: PostOnShow) => (
  <div className={styles.column}>
    <PostOwner {...shown} />
    {sideOperations
      .filter(({ appliesTo }) => appliesTo?.(shown) ?? true)
      .map(({ name, Icon, run, isOn, count }) => (
        <div key={name} className={styles.operation}>
          <button
            type="button"
            aria-label={text(name)}
            aria-pressed={isOn?.(shown)}
            onClick={() => run(shown)}
          >
            <Icon {...shown} />
          </button>
          {count && count.of(shown) !== null && (
            <button type="button" className={styles.count} onClick={() => count.open(shown)}>
              {localDigits(count.of(shown)!)}
            </button>
          )}
        </div>
      ))}
  </div>
);
