import "@fontsource/lalezar";
import { type CSSProperties, type MouseEvent, useEffect, useRef } from "react";
import { useNotifier, useOwn } from "~/ui/hooks/use-notifier";
import { listenToGesture } from "~/ui/motion/gesture";
import styles from "./introduction.module.css";
import { PageView } from "./page-view";
import { PagerIndicator } from "./pager-indicator";
import { pages } from "./pages";
import { Slides } from "./slides";
import { text } from "./texts";

const lastPage = pages.length - 1;

/** What a new user sees first: six pages, each revealed by a circle that grows. */
export function Introduction({ onDone }: { onDone: () => void }) {
  const slides = useOwn(() => new Slides(pages.length));
  const state = useNotifier(slides.state);
  const { active, next, revealed, direction } = state;
  const surface = useRef<HTMLDivElement>(null);

  // The next picture is there before the circle opens.
  useEffect(() => {
    for (const { image } of pages) new Image().src = image;
  }, []);

  useEffect(() => {
    let start = 0;
    return listenToGesture(surface.current!, {
      axis: "x",
      start: ({ x }) => {
        start = x;
      },
      update: ({ focalPoint }) => slides.drag(start - focalPoint.x),
      end: () => slides.release(),
    });
  }, [slides]);

  const touch = ({ clientX, currentTarget }: MouseEvent) => {
    const { left, width } = currentTarget.getBoundingClientRect();
    slides.tap(clientX < left + width / 2 ? -1 : 1);
  };

  // Towards the last page the buttons make room for the one that ends the introduction, and back again.
  const opacity =
    active === lastPage - 1 && direction > 0
      ? 1 - revealed
      : active === lastPage && direction < 0
        ? revealed
        : 1;

  return (
    <main className={styles.introduction}>
      <PageView page={pages[active]!} visible={1} />
      {next !== active && (
        <div className={styles.reveal} style={{ "--revealed": revealed } as CSSProperties}>
          <PageView page={pages[next]!} visible={revealed} />
        </div>
      )}
      <PagerIndicator state={state} count={pages.length} />
      {/* biome-ignore lint/a11y: the buttons do the same for those who use no finger. */}
      <div ref={surface} className={styles.surface} onClick={touch} />
      <nav className={styles.buttons}>
        {active > 0 && (
          <button type="button" style={{ opacity }} onClick={() => slides.turn(-1)}>
            {text("Back")}
          </button>
        )}
        {active < lastPage || direction < 0 ? (
          <button type="button" style={{ opacity }} onClick={() => slides.turn(1)}>
            {text("Next")}
          </button>
        ) : (
          <button type="button" onClick={onDone}>
            {text("Start")}
          </button>
        )}
      </nav>
      <button type="button" className={styles.skip} onClick={onDone}>
        {text("Skip")}
      </button>
    </main>
  );
}
