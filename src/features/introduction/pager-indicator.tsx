import styles from "./introduction.module.css";
import type { SlidesState } from "./slides";

/** The frame around the bar of a page that is still to come; it fades as the page is revealed. */
function frameAlpha(index: number, { active, direction, revealed }: SlidesState): number {
  const isAhead = index > active || (index === active && direction < 0);
  if (!isAhead) return 0;
  const isNext = direction !== 0 && index === active + direction;
  const shown = index === active ? 1 - revealed : isNext ? revealed : 0;
  return Math.round(136 * (1 - shown)) / 255;
}

/** One bar for each page. */
export const PagerIndicator = ({ state, count }: { state: SlidesState; count: number }) => (
  <div className={styles.indicator}>
    {Array.from({ length: count }, (_, index) => (
      <i
        key={index}
        data-active={index === state.active}
        style={{ borderColor: `rgb(255 255 255 / ${frameAlpha(index, state)})` }}
      />
    ))}
  </div>
);
