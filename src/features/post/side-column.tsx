import { memo } from "react";
import { shortCount } from "~/core/short-count";
import { localNumber } from "~/core/translations";
import { comments } from "./operations/comments";
import { insights } from "./operations/insights";
import { like } from "./operations/like";
import { products } from "./operations/products";
import { repost } from "./operations/repost";
import { similarImages } from "./operations/similar-images";
import { sound } from "./operations/sound";
import type { PostOnShow, PostOperation } from "./post-on-show";
import { PostOwner } from "./post-owner";
import styles from "./side-column.module.css";

/** From top to bottom. */
const operations = [like, comments, repost, insights, sound, similarImages, products];

/** Whose post it is, and what can be done with it. */
export const SideColumn = memo((shown: PostOnShow) => (
  <div className={styles.column}>
    <PostOwner {...shown} />
    {operations
      .filter(({ appliesTo }) => appliesTo?.(shown) ?? true)
      .map((operation) => (
        <Operation key={operation.name(shown)} operation={operation} shown={shown} />
      ))}
  </div>
));

/** The column has no room for more digits. */
const mostInFull = 1_000_000;

function Operation({ operation, shown }: { operation: PostOperation; shown: PostOnShow }) {
  const { name, icon: Icon, ColumnIcon, run, isOn, count } = operation;
  const number = count?.of(shown) ?? null;
  return (
    <div className={styles.operation}>
      <button type="button" aria-label={name(shown)} aria-pressed={isOn?.(shown)} onClick={() => run(shown)}>
        {ColumnIcon ? <ColumnIcon {...shown} /> : <Icon size={28} stroke={2.5} />}
      </button>
      {number !== null && (
        <button
          type="button"
          className={styles.count}
          aria-label={count?.name(number)}
          onClick={() => count?.open(shown)}
        >
          {number < mostInFull ? localNumber(number) : shortCount(number)}
        </button>
      )}
    </div>
  );
}
