import { type ReactNode, useEffect, useRef } from "react";
import { useSize } from "../hooks/use-size";
import styles from "./lists.module.css";

/** Smaller movements are a finger that rests. */
const leastTurn = 6;

interface HidingHeaderProps {
  header: ReactNode;
  /** Stands under the header, and stays. */
  bar?: ReactNode;
  /** Tells the list in view from others. With another one the header is back. */
  list?: unknown;
  /** The lists. */
  children: ReactNode;
}

/** Lies over the lists below it: goes while the reader moves on, and is back as soon as they turn round. */
export function HidingHeader({ header, bar, list, children }: HidingHeaderProps) {
  const frame = useRef<HTMLDivElement>(null);
  const whole = useRef<HTMLElement>(null);
  const hiding = useRef<HTMLDivElement>(null);
  const lists = useRef<HTMLDivElement>(null);
  const height = useRef(0);
  useSize(whole, ({ height }) => frame.current!.style.setProperty("--header", `${height}px`));
  useSize(hiding, (size) => {
    height.current = size.height;
    frame.current!.style.setProperty("--hiding", `${size.height}px`);
  });

  useEffect(() => {
    const view = lists.current!;
    let last = { target: null as EventTarget | null, top: 0 };
    const follow = ({ target }: Event) => {
      const top = (target as Element).scrollTop;
      const way = target === last.target ? top - last.top : 0;
      if (way && Math.abs(way) < leastTurn && top > height.current) return;
      last = { target, top };
      whole.current!.toggleAttribute("data-hidden", way > 0 && top > height.current);
    };
    view.addEventListener("scroll", follow, { capture: true, passive: true });
    return () => view.removeEventListener("scroll", follow, { capture: true });
  }, []);

  // The next list may be at its beginning, with room for the header.
  useEffect(() => whole.current!.removeAttribute("data-hidden"), [list]);

  return (
    <div ref={frame} className={styles.withHeader}>
      <header ref={whole} className={styles.hidingHeader}>
        <div ref={hiding}>{header}</div>
        {bar}
      </header>
      <div ref={lists} className={styles.frame}>
        {children}
      </div>
    </div>
  );
}
