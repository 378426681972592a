import type { CSSProperties } from "react";
import { isPersian, text } from "~/core/translations";
import styles from "./introduction.module.css";
import type { IntroductionPage } from "./pages";

interface PageViewProps {
  page: IntroductionPage;
  /** From 0 to 1: as the page is revealed, its texts rise into place. */
  percentVisible: number;
}

export function PageView({ page, percentVisible }: PageViewProps) {
  const sizeOf = (sizes?: readonly [number, number]) => sizes?.[isPersian() ? 0 : 1];
  const rise = (pixels: number) => `translateY(${pixels * (1 - percentVisible)}px)`;
  return (
    <article
      className={styles.page}
      data-roomy={page.isRoomy && !isPersian()}
      style={{ opacity: percentVisible, "--color": page.color } as CSSProperties}
    >
      <div className={styles.image} style={{ backgroundImage: `url(${page.image})` }} />
      <h1 style={{ fontSize: sizeOf(page.titleSize), transform: rise(30) }}>{text(page.title)}</h1>
      <p style={{ fontSize: sizeOf(page.bodySize), transform: rise(10) }}>{text(page.body)}</p>
    </article>
  );
}
