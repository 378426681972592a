import {
  memo,
  type ReactNode,
  startTransition,
  useEffect,
  useEffectEvent,
  useLayoutEffect,
  useRef,
  useState,
} from "react";
import { inNextTask } from "~/core/in-next-task";
import { KeyButton } from "../buttons/key-button";
import { useKeys } from "../hooks/use-keys";
import { useNotifier } from "../hooks/use-notifier";
import { usesKeys } from "../motion/uses-keys";
import { isRightToLeft, listenToPageInput } from "./page-input";
import styles from "./pager.module.css";
import { PagerController } from "./pager-controller";
import { pagerIsDragged } from "./pager-is-dragged";
import { Slide } from "./slide";

interface PagerProps {
  /** Says what the pages are, for those who can't see them. */
  label: string;
  pageCount: number;
  /** The number of the first page; below zero when pages were put before those that are there. */
  firstPage?: number;
  /** Draws a page once it comes into view. */
  renderPage: (index: number) => ReactNode;
  controller?: PagerController;
  /** Called with the page that fills more than half of the view, also during a drag. */
  onChange?: (page: number) => void;
  direction?: "horizontal" | "vertical";
  /** Pages drawn on each side while the view rests, so that a drag finds them ready. */
  pagesAhead?: number;
  /** Names the buttons that lead on and back, for those who can't swipe. */
  steps?: { next: string; previous: string };
  /** False where the pages have a use of their own for the arrow keys. */
  answersKeys?: boolean;
  /** Lies over the pages. A finger that begins there moves them, too. */
  children?: ReactNode;
}

/** Pages as large as the view, of which one shows; finger, mouse, wheel and keys move on to the next. */
export function Pager(props: PagerProps) {
  const { label, pageCount, firstPage = 0, renderPage, onChange, pagesAhead = 0 } = props;
  const { direction = "horizontal", answersKeys = true, steps } = props;
  const isVertical = direction === "vertical";
  const lastPage = firstPage + pageCount - 1;
  const [ownController] = useState(() => new PagerController());
  const controller = props.controller ?? ownController;
  const view = useRef<HTMLElement>(null);
  const strip = useRef<HTMLDivElement>(null);
  const [drawn, setDrawn] = useState(() => pagesAround(controller.initialPage));

  const pages = useEffectEvent(() => ({ firstPage, lastPage }));
  const atRest = useEffectEvent((page: number) => pagesAround(page, pagesAhead));
  const isDrawn = useEffectEvent((page: number) => page >= drawn.first && page <= drawn.last);
  const tellPage = useEffectEvent((page: number) => onChange?.(page));

  useKeys(view, (key) => {
    const step = keySteps[direction][key];
    if (!step || !answersKeys) return false;
    controller.step(!isVertical && isRightToLeft(view.current!) ? -step : step);
    return true;
  });

  useLayoutEffect(() => {
    const element = view.current!;
    const sign = !isVertical && isRightToLeft(element) ? 1 : -1;
    let reported = controller.initialPage;
    let rested = reported;
    let range = pagesAround(reported);

    const draw = (next: typeof range) => {
      range = next;
      startTransition(() => setDrawn(next));
    };
    const slide = new Slide(strip.current!, (page) => {
      const way = `${sign * page * 100}%`;
      return isVertical ? `translate3d(0,${way},0)` : `translate3d(${way},0,0)`;
    });
    const show = (page: number) => {
      slide.moveTo(page);
      const { firstPage, lastPage } = pages();
      const nearest = Math.max(Math.min(Math.round(page), lastPage), firstPage);
      // Whoever swipes on before it has come to rest finds the next one drawn.
      const arrives = controller.way.value && nearest !== rested && Math.abs(page - nearest) < 0.2;
      const needed = arrives ? atRest(page) : pagesAround(page);
      if (needed.first < range.first || needed.last > range.last) draw(needed);
      if (nearest === reported) return;
      reported = nearest;
      // On a slow phone every further swipe would put off what is drawn in its pauses.
      if (!isDrawn(nearest)) {
        range = pagesAround(page);
        setDrawn(range);
      }
      // What had the focus on the page before can't keep it there.
      if (strip.current!.contains(document.activeElement)) element.focus({ preventScroll: true });
      // It can be tapped before it has come to rest.
      startTransition(() => setDrawn((drawn) => ({ ...drawn, current: nearest })));
      tellPage(nearest);
    };
    const tellScrolling = (scrolling: boolean) => {
      // To those around it the view scrolls like any other element.
      element.dispatchEvent(new Event(scrolling ? "scroll" : "scrollend"));
      if (scrolling) return;
      rested = controller.moved.value;
      draw(atRest(rested));
    };

    // Known beforehand: asking when a finger comes would lay out the page once more.
    let extent = 1;
    const measured = new ResizeObserver(([view]) => {
      const { width, height } = view!.contentRect;
      extent = (isVertical ? height : width) || 1;
    });
    measured.observe(element);

    const endings = [
      controller.attach({ direction, pages: () => pages(), extent: () => extent }),
      controller.moved.listen(show),
      controller.way.listen((way) => {
        slide.follow(way);
        if (!way) slide.moveTo(controller.moved.value);
      }),
      controller.scrolling.listen(tellScrolling),
      listenToPageInput(element, controller, isVertical ? "y" : "x"),
      ...(isVertical ? [reportScrolling(element)] : []),
      () => measured.disconnect(),
      () => slide.close(),
    ];
    show(controller.initialPage);
    // The page on show comes first.
    draw(atRest(reported));
    return () => {
      for (const end of endings) end();
    };
  }, [controller, direction, isVertical]);

  // What is new is laid out before it is painted, not with it.
  useEffect(() => inNextTask(() => void view.current!.offsetWidth), [drawn]);

  useEffect(() => {
    const page = controller.moved.value;
    const isGone = page > lastPage || page < firstPage;
    if (pageCount > 0 && isGone && !controller.scrolling.value) controller.jumpToPage(page);
  }, [controller, pageCount, firstPage, lastPage]);

  const first = Math.max(firstPage, drawn.first);
  const count = Math.max(0, Math.min(drawn.last, lastPage) - first + 1);
  return (
    <section ref={view} className={styles.view} aria-label={label} tabIndex={-1}>
      <div ref={strip} className={styles.strip}>
        {Array.from({ length: count }, (_, place) => first + place).map((index) => (
          <Page
            key={index}
            index={index}
            renderPage={renderPage}
            isVertical={isVertical}
            isReachable={index === drawn.current}
          />
        ))}
      </div>
      {steps && pageCount > 1 && (
        <>
          <KeyButton
            name={steps.next}
            at={isVertical ? "bottom" : "right"}
            isOff={drawn.current >= lastPage}
            onClick={() => controller.step(1)}
          />
          <KeyButton
            name={steps.previous}
            at={isVertical ? "top" : "left"}
            isOff={drawn.current <= firstPage}
            onClick={() => controller.step(-1)}
          />
        </>
      )}
      {props.children}
    </section>
  );
}

const keySteps: Record<"horizontal" | "vertical", Record<string, number>> = {
  vertical: { ArrowDown: 1, PageDown: 1, ArrowUp: -1, PageUp: -1 },
  horizontal: { ArrowRight: 1, ArrowLeft: -1 },
};

const pagesAround = (page: number, ahead = 0) => ({
  first: Math.floor(page) - ahead,
  last: Math.ceil(page) + ahead,
  current: Math.round(page),
});

interface PageProps {
  index: number;
  renderPage: (index: number) => ReactNode;
  isVertical: boolean;
  isReachable: boolean;
}

/** Drawn anew only when the screen brings a new `renderPage`, not at every step of the pages. */
const Page = memo(function Page({ index, renderPage, isVertical, isReachable }: PageProps) {
  const isInert = useNotifier(usesKeys) && !isReachable;
  const place = `${index * 100}%`;
  const style = isVertical ? { top: place } : { insetInlineStart: place };
  return (
    // Where only fingers can reach it, it needn't be inert: that would style all in it anew in the middle of a swipe.
    <div className={styles.page} style={style} aria-hidden={!isReachable} inert={isInert}>
      {renderPage(index)}
    </div>
  );
});

/** Single posts tell the app when they begin to move, and when they and all inside them have come to rest. */
function reportScrolling(element: HTMLElement): () => void {
  const report = ({ type }: Event) => {
    const scrolling = type === "scroll";
    if (pagerIsDragged.value !== scrolling) pagerIsDragged.set(scrolling);
  };
  element.addEventListener("scroll", report, { capture: true });
  element.addEventListener("scrollend", report, { capture: true });
  return () => {
    element.removeEventListener("scroll", report, { capture: true });
    element.removeEventListener("scrollend", report, { capture: true });
  };
}
