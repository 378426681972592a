import "@fontsource/lalezar";
import { type CSSProperties, type MouseEvent, useEffect } from "react";
import { text } from "~/core/translations";
import styles from "./introduction.module.css";
import { PageView } from "./page-view";
import { PagerIndicator } from "./pager-indicator";
import { pages } from "./pages";
import { useSlides } from "./use-slides";

const lastPage = pages.length - 1;

/** What a new user sees first: six pages, each revealed by a circle that grows. */
export function Introduction({ onDone }: { onDone: () => void }) {
  const { slides, surface, tap, turn } = useSlides(pages.length);
  const { active, next, slidePercent, direction } = slides;

  // The next picture is there before the circle opens.
  useEffect(() => {
    for (const { image } of pages) new Image().src = image;
  }, []);

  const touch = ({ clientX, currentTarget }: MouseEvent) => {
    const { left, width } = currentTarget.getBoundingClientRect();
    tap(clientX < left + width / 2 ? "tapOnLeftScreen" : "tapOnRightScreen");
  };

  // Towards the last page the buttons make room for the one that ends the introduction, and back again.
  const opacity =
    active === lastPage - 1 && direction === "rightToLeft"
      ? 1 - slidePercent
      : active === lastPage && direction === "leftToRight"
        ? slidePercent
        : 1;

  return (
    <main className={styles.introduction}>
      <PageView page={pages[active]!} percentVisible={1} />
      {next !== active && (
        <div className={styles.reveal} style={{ "--revealed": slidePercent } as CSSProperties}>
          <PageView page={pages[next]!} percentVisible={slidePercent} />
        </div>
      )}
      <PagerIndicator slides={slides} count={pages.length} />
      {/* biome-ignore lint/a11y: the buttons do the same for those who use no finger. */}
      <div ref={surface} className={styles.surface} onClick={touch} />
      <nav className={styles.buttons}>
        {active > 0 && (
          <button type="button" style={{ opacity }} onClick={() => turn("tapOnLeftScreen")}>
            {text("Back_intro")}
          </button>
        )}
        {active < lastPage || direction === "leftToRight" ? (
          <button type="button" style={{ opacity }} onClick={() => turn("tapOnRightScreen")}>
            {text("Next_intro")}
          </button>
        ) : (
          <button type="button" onClick={onDone}>
            {text("Skip")}
          </button>
        )}
      </nav>
      <button type="button" className={styles.skip} onClick={onDone}>
        {text("Skip")}
      </button>
    </main>
  );
}
