import type { CSSProperties } from "react";
import { isPersian } from "~/core/translations";
import styles from "./introduction.module.css";
import type { IntroductionPage } from "./pages";

interface PageViewProps {
  page: IntroductionPage;
  /** From 0 to 1: as the page is revealed, its texts rise into place. */
  visible: number;
}

export function PageView({ page, visible }: PageViewProps) {
  const { color, ground = `color-mix(in oklab, ${color} 12%, #fff)` } = page;
  const part = (sizes: readonly [number, number] | undefined, rise: number) => ({
    "--size": sizes && `${sizes[isPersian() ? 0 : 1]}px`,
    transform: `translateY(${rise * (1 - visible)}px)`,
  });
  return (
    <article
      className={styles.page}
      data-roomy={page.isRoomy && !isPersian()}
      style={{ opacity: visible, "--color": color, "--ground": ground } as CSSProperties}
    >
      <div className={styles.image} style={{ backgroundImage: `url(${page.image})` }} />
      <h1 style={part(page.titleSize, 30)}>{page.title()}</h1>
      <p style={part(page.bodySize, 10)}>{page.body()}</p>
    </article>
  );
}
