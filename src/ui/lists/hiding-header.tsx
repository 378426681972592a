import { type ReactNode, useEffect, useRef } from "react";
import { useSize } from "../hooks/use-size";
import styles from "./lists.module.css";

/** Smaller movements are a finger that rests. */
const leastTurn = 6;

interface HidingHeaderProps {
  header: ReactNode;
  /** The list that stands below. With another one the header is back. */
  list: object;
  children: ReactNode;
}

/** Lies over a list: goes while the reader moves on, and is back as soon as they turn round. */
export function HidingHeader({ header, list, children }: HidingHeaderProps) {
  const frame = useRef<HTMLDivElement>(null);
  const bar = useRef<HTMLElement>(null);
  const lists = useRef<HTMLDivElement>(null);
  const height = useRef(0);
  useSize(bar, (size) => {
    height.current = size.height;
    frame.current!.style.setProperty("--header", `${size.height}px`);
  });

  useEffect(() => bar.current!.removeAttribute("data-hidden"), [list]);

  useEffect(() => {
    const view = lists.current!;
    let last = { target: null as EventTarget | null, top: 0 };
    const follow = ({ target }: Event) => {
      const top = (target as Element).scrollTop;
      const way = target === last.target ? top - last.top : 0;
      if (way && Math.abs(way) < leastTurn && top > height.current) return;
      last = { target, top };
      bar.current!.toggleAttribute("data-hidden", way > 0 && top > height.current);
    };
    view.addEventListener("scroll", follow, { capture: true, passive: true });
    return () => view.removeEventListener("scroll", follow, { capture: true });
  }, []);

  return (
    <div ref={frame} className={styles.withHeader}>
      <header ref={bar} className={styles.hidingHeader}>
        {header}
      </header>
      <div ref={lists} className={styles.frame}>
        {children}
      </div>
    </div>
  );
}
