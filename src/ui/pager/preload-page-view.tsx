import { memo, type ReactNode, startTransition, useEffect, useLayoutEffect, useRef, useState } from "react";
import { singleViewScroll } from "~/core/app-notifiers";
import { listenToPageInput } from "./page-input";
import { PreloadPageController } from "./preload-page-controller";
import styles from "./preload-page-view.module.css";

interface Props {
  /** Says what the pages are, for those who can't see them. */
  label: string;
  pageCount: number;
  /** The number of the first page; below zero when pages were put before those that are there. */
  firstPage?: number;
  /** Builds a page once it comes into view. */
  pageBuilder: (index: number) => ReactNode;
  controller?: PreloadPageController;
  /** Called with the page that fills more than half of the view, also during a drag. */
  onPageChanged?: (page: number) => void;
  scrollDirection?: "horizontal" | "vertical";
  /** Pages built ahead on each side while the view rests, so that a drag finds them ready. */
  preloadCount?: number;
}

/** Pages as large as the view, of which one shows; finger, mouse, wheel and keys move on to the next. */
export function PreloadPageView(props: Props) {
  const { label, pageCount, firstPage = 0, pageBuilder, scrollDirection = "horizontal" } = props;
  const lastPage = firstPage + pageCount - 1;
  const [ownController] = useState(() => new PreloadPageController());
  const controller = props.controller ?? ownController;
  const view = useRef<HTMLElement>(null);
  const strip = useRef<HTMLDivElement>(null);
  const latest = useRef({ ...props, firstPage, lastPage });
  latest.current = { ...props, firstPage, lastPage };
  const [built, setBuilt] = useState(() => pagesAround(controller.initialPage, props.preloadCount));

  useLayoutEffect(() => {
    const element = view.current!;
    const vertical = scrollDirection === "vertical";
    const sign = !vertical && element.matches(":dir(rtl)") ? 1 : -1;
    let reported = controller.initialPage;
    let rested = reported;
    let range = pagesAround(reported, latest.current.preloadCount);

    const build = (page: number, ahead?: number) => {
      range = pagesAround(page, ahead);
      startTransition(() => setBuilt(range));
    };
    const show = (page: number) => {
      const way = `${sign * page * 100}%`;
      strip.current!.style.transform = vertical ? `translate3d(0,${way},0)` : `translate3d(${way},0,0)`;
      if (Math.floor(page) < range.first || Math.ceil(page) > range.last) build(page);
      const nearest = Math.max(Math.min(Math.round(page), latest.current.lastPage), latest.current.firstPage);
      if (nearest === reported) return;
      reported = nearest;
      // It can be tapped before it has come to rest.
      startTransition(() => setBuilt((built) => ({ ...built, current: nearest })));
      latest.current.onPageChanged?.(nearest);
    };
    const tellScrolling = (scrolling: boolean) => {
      // To those around it the view scrolls like any other element.
      element.dispatchEvent(new Event(scrolling ? "scroll" : "scrollend"));
      if (scrolling) return;
      const page = controller.moved.value;
      // What had the focus on the page before can't keep it there.
      if (page !== rested && element.contains(document.activeElement)) element.focus({ preventScroll: true });
      rested = page;
      build(page, latest.current.preloadCount);
    };

    // Known beforehand: asking when a finger comes would lay out the page once more.
    let extent = 1;
    const measured = new ResizeObserver(([view]) => {
      const { width, height } = view!.contentRect;
      extent = (vertical ? height : width) || 1;
    });
    measured.observe(element);

    const endings = [
      controller.attach({
        direction: scrollDirection,
        pages: () => latest.current,
        extent: () => extent,
      }),
      controller.moved.listen(show),
      controller.scrolling.listen(tellScrolling),
      listenToPageInput(element, controller, vertical ? "y" : "x"),
      ...(vertical ? [reportScrolling(element)] : []),
      () => measured.disconnect(),
    ];
    show(controller.initialPage);
    return () => {
      for (const end of endings) end();
    };
  }, [controller, scrollDirection]);

  useEffect(() => {
    const page = controller.moved.value;
    const isGone = page > lastPage || page < firstPage;
    if (pageCount > 0 && isGone && !controller.scrolling.value) controller.jumpToPage(page);
  }, [controller, pageCount, firstPage, lastPage]);

  const first = Math.max(firstPage, built.first);
  const count = Math.max(0, Math.min(built.last, lastPage) - first + 1);
  return (
    <section ref={view} className={styles.view} aria-label={label} tabIndex={-1}>
      <div ref={strip} className={styles.strip}>
        {Array.from({ length: count }, (_, place) => first + place).map((index) => (
          <Page
            key={index}
            index={index}
            pageBuilder={pageBuilder}
            vertical={scrollDirection === "vertical"}
            reachable={index === built.current}
          />
        ))}
      </div>
    </section>
  );
}

const pagesAround = (page: number, ahead = 0) => ({
  first: Math.floor(page) - ahead,
  last: Math.ceil(page) + ahead,
  current: Math.round(page),
});

interface PageProps {
  index: number;
  pageBuilder: (index: number) => ReactNode;
  vertical: boolean;
  reachable: boolean;
}

/** Drawn anew only when the screen brings a new builder, not at every step of the pages. */
const Page = memo(function Page({ index, pageBuilder, vertical, reachable }: PageProps) {
  const place = `${index * 100}%`;
  const style = vertical ? { top: place } : { insetInlineStart: place };
  return (
    <div className={styles.page} style={style} inert={!reachable}>
      {pageBuilder(index)}
    </div>
  );
});

/** Single posts tell the app when they begin to move, and when they and all inside them have come to rest. */
function reportScrolling(element: HTMLElement): () => void {
  const report = ({ type }: Event) => {
    const scrolling = type === "scroll";
    if (singleViewScroll.value !== scrolling) singleViewScroll.set(scrolling);
  };
  element.addEventListener("scroll", report, { capture: true });
  element.addEventListener("scrollend", report, { capture: true });
  return () => {
    element.removeEventListener("scroll", report, { capture: true });
    element.removeEventListener("scrollend", report, { capture: true });
  };
}
