import styles from "./introduction.module.css";
import type { Slides } from "./slides";

interface Bubble {
  active: boolean;
  hollow: boolean;
  /** How much of its page shows. */
  activePercent: number;
}

export function bubbleAt(index: number, { active, direction, slidePercent }: Slides): Bubble {
  const revealed = { leftToRight: active - 1, rightToLeft: active + 1, none: null }[direction];
  return {
    active: index === active,
    hollow: index > active || (index === active && direction === "leftToRight"),
    activePercent: index === active ? 1 - slidePercent : index === revealed ? slidePercent : 0,
  };
}

/** One bar for each page. The frame of a later one fades as its page is revealed. */
export const PagerIndicator = ({ slides, count }: { slides: Slides; count: number }) => (
  <div className={styles.indicator}>
    {Array.from({ length: count }, (_, index) => {
      const { active, hollow, activePercent } = bubbleAt(index, slides);
      const alpha = hollow ? Math.round(136 * (1 - activePercent)) / 255 : 0;
      return <i key={index} data-active={active} style={{ borderColor: `rgb(255 255 255 / ${alpha})` }} />;
    })}
  </div>
);
