import {
  Fragment,
  type ReactElement,
  type ReactNode,
  type RefObject,
  useContext,
  useEffect,
  useEffectEvent,
  useLayoutEffect,
  useMemo,
  useRef,
  useState,
} from "react";
import { Virtualizer, type VirtualizerHandle } from "virtua";
import { ListPlaceContext } from "./list-place";
import styles from "./lists.module.css";
import { ScrollerContext } from "./scroller-context";

/** More than a screen holds. */
const mostDrawn = 100;

/** How far the rows begin below the top of what scrolls. What stands above them may change its height at any time. */
function useHeightAbove(frame: RefObject<HTMLElement | null>): number {
  const [above, setAbove] = useState(0);
  useLayoutEffect(() => {
    const rows = frame.current!;
    const content = rows.parentElement!;
    const heights = new Map<Element, number>();
    let others = Number.NaN;
    const observer = new ResizeObserver((entries) => {
      for (const { target, borderBoxSize } of entries) heights.set(target, borderBoxSize[0]!.blockSize);
      // Rows change their heights all the time, and to ask for a place takes long then.
      const now = Math.round(heights.get(content)! - heights.get(rows)!);
      if (now === others) return;
      others = now;
      setAbove(rows.offsetTop);
    });
    observer.observe(content);
    observer.observe(rows);
    return () => observer.disconnect();
  }, [frame]);
  return above;
}

/**
 * A finger may rest on a row that leaves the list meanwhile. Only that row would hear that the finger has gone, and the
 * list would take it for scrolling ever after.
 */
function useFingersThatLeave(scroller: RefObject<HTMLElement | null>): void {
  useEffect(() => {
    const view = scroller.current!;
    const follow = (event: TouchEvent) => {
      const target = event.target as Element;
      const end = () => target.isConnected || view.dispatchEvent(new Event("touchend"));
      for (const type of ["touchend", "touchcancel"]) target.addEventListener(type, end, { once: true });
    };
    view.addEventListener("touchstart", follow, { passive: true });
    return () => view.removeEventListener("touchstart", follow);
  }, [scroller]);
}

interface VirtualRowsProps<Row> {
  rows: readonly Row[];
  keyOf: (row: Row) => string;
  children: (row: Row, index: number) => ReactNode;
  /** Brought into view once it is there. */
  beginsAt?: Row;
  /** Rows join before the first one, and the reader stays where they are. */
  growsUp?: boolean;
}

/** Rows of which only those near the screen exist. Their heights may differ. */
export function VirtualRows<Row>({
  rows,
  keyOf,
  children,
  beginsAt,
  growsUp = false,
}: VirtualRowsProps<Row>) {
  const scroller = useContext(ScrollerContext);
  const frame = useRef<HTMLDivElement>(null);
  const above = useHeightAbove(frame);
  useFingersThatLeave(scroller);

  const place = useContext(ListPlaceContext);
  const virtualizer = useRef<VirtualizerHandle>(null);
  const count = rows.length;
  const [known] = useState(() => (place?.rows?.count === count ? place.rows.heights : undefined));
  useLayoutEffect(
    () => () => {
      if (place) place.rows = { count, heights: virtualizer.current!.cache };
    },
    [place, count],
  );

  const begin = useEffectEvent(() => {
    const index = rows.indexOf(beginsAt!);
    if (index >= 0) virtualizer.current!.scrollToIndex(index, { align: "center" });
  });
  useEffect(() => {
    if (beginsAt !== undefined) begin();
  }, [beginsAt]);

  const first = rows[0] && keyOf(rows[0]);
  const [drawnFirst, setDrawnFirst] = useState(first);
  useLayoutEffect(() => setDrawnFirst(first), [first]);

  // While the list is scrolled, rows that stay aren't drawn anew.
  const draw = useMemo(() => {
    const drawn = new Map<number, ReactElement>();
    return (row: Row, index: number) => {
      const known = drawn.get(index) ?? <Fragment key={keyOf(row)}>{children(row, index)}</Fragment>;
      if (drawn.size > mostDrawn) drawn.clear();
      drawn.set(index, known);
      return known;
    };
  }, [rows, keyOf, children]);

  return (
    <div ref={frame} className={styles.rows}>
      <Virtualizer
        ref={virtualizer}
        scrollRef={scroller}
        startMargin={above}
        data={rows}
        cache={known}
        // The first rows don't wait until the view has been measured.
        ssrCount={known || growsUp ? undefined : 12}
        shift={growsUp && drawnFirst !== undefined && first !== drawnFirst}
      >
        {draw}
      </Virtualizer>
    </div>
  );
}
