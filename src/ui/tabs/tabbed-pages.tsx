import { type KeyboardEvent, type ReactNode, useEffect, useId, useRef, useState } from "react";
import { HidingHeader } from "../lists/hiding-header";
import { Pager } from "../pager/pager";
import { PagerController } from "../pager/pager-controller";
import styles from "./tabs.module.css";

interface TabbedPagesProps {
  /** Says what the tabs choose between, for those who don't see them. */
  label: string;
  tabs: readonly { name: string; view: ReactNode }[];
  initialIndex?: number;
  onChange?: (index: number) => void;
  /** Stands above the tabs, and goes while a list is being read. */
  header?: ReactNode;
}

const slideMs = 200;

/** Pages side by side with their names above; a tap on a name or a swipe leads to the next. */
export function TabbedPages({ label, tabs, initialIndex = 0, onChange, header }: TabbedPagesProps) {
  const id = useId();
  const [controller] = useState(() => new PagerController(initialIndex));
  const [current, setCurrent] = useState(initialIndex);
  const [visited, setVisited] = useState<ReadonlySet<number>>(new Set([initialIndex]));
  const names = useRef<HTMLDivElement>(null);

  // A page begins to load when its edge comes into view, and then keeps its place.
  useEffect(
    () =>
      controller.moved.listen((page) => {
        names.current?.style.setProperty("--page", String(page));
        const inView = [Math.floor(page), Math.ceil(page)];
        setVisited((before) =>
          inView.every((index) => before.has(index)) ? before : new Set([...before, ...inView]),
        );
      }),
    [controller],
  );

  const change = (index: number) => {
    setCurrent(index);
    onChange?.(index);
  };
  const press = (event: KeyboardEvent) => {
    const step = { ArrowRight: 1, ArrowLeft: -1 }[event.key];
    const next = tabs[current + (step ?? 0)] && current + (step ?? 0);
    if (!step || next === undefined) return;
    event.preventDefault();
    void controller.animateToPage(next, slideMs);
    (names.current!.children[next] as HTMLElement).focus();
  };

  const bar = (
    <div
      ref={names}
      className={styles.names}
      style={{ "--count": tabs.length, "--page": initialIndex } as React.CSSProperties}
      role="tablist"
      aria-label={label}
      onKeyDown={press}
    >
      {tabs.map(({ name }, index) => (
        <button
          key={name}
          type="button"
          role="tab"
          id={`${id}-${index}`}
          aria-selected={index === current}
          tabIndex={index === current ? 0 : -1}
          onClick={() => void controller.animateToPage(index, slideMs)}
        >
          {name}
        </button>
      ))}
    </div>
  );
  const pages = (
    <div className={styles.pages} role="tabpanel" aria-labelledby={`${id}-${current}`}>
      <Pager
        label={label}
        controller={controller}
        pageCount={tabs.length}
        pagesAhead={tabs.length}
        renderPage={(index) => visited.has(index) && tabs[index]?.view}
        onChange={change}
      />
    </div>
  );
  return header === undefined ? (
    <div className={styles.frame}>
      {bar}
      {pages}
    </div>
  ) : (
    <HidingHeader header={header} bar={bar} list={current}>
      {pages}
    </HidingHeader>
  );
}
