import {
  memo,
  type ReactNode,
  useContext,
  useEffect,
  useEffectEvent,
  useLayoutEffect,
  useRef,
  useState,
} from "react";
import { DrawnRows, type Places } from "./drawn-rows";
import { ListPlaceContext } from "./list-place";
import styles from "./lists.module.css";
import { ScrollerContext } from "./scroller-context";

/** So many rows are drawn before it is known how high they are. */
const firstCount = 8;
/** Rows are there before the view comes so near to them, in pixels, and then so far on. Few at once hold up no finger. */
const [near, far] = [350, 420];
/** Rows that turn out lower than they were thought to be don't end the list under the reader. */
const plenty = 10_000;

interface VirtualRowsProps<Row> {
  rows: readonly Row[];
  keyOf: (row: Row) => string;
  children: (row: Row, index: number) => ReactNode;
  /** Brought into view once it is there. */
  beginsAt?: Row;
  /** The list is read from its end. */
  growsUp?: boolean;
}

/**
 * Rows of which only those near the screen exist. Their heights may differ. Whatever comes, goes or grows above the view,
 * the reader stays where they are.
 */
export function VirtualRows<Row>(props: VirtualRowsProps<Row>) {
  const { rows, keyOf, children, beginsAt, growsUp = false } = props;
  const scroller = useContext(ScrollerContext);
  const place = useContext(ListPlaceContext);
  const frame = useRef<HTMLDivElement>(null);
  /** Where the reader has seen each row, below the beginning of the list. */
  const places = useRef<Places>(new Map());

  const [known, setDrawn] = useState(
    () =>
      (place?.drawn as DrawnRows<Row> | undefined) ??
      new DrawnRows(
        keyOf,
        rows,
        growsUp ? Math.max(0, rows.length - firstCount) : 0,
        growsUp ? rows.length : Math.min(rows.length, firstCount),
      ),
  );
  const drawn = known.rows === rows ? known : known.among(rows);
  if (drawn !== known) setDrawn(drawn);

  /** From where to where the reader sees the list, below its beginning. */
  const view = (): readonly [from: number, to: number] => {
    const { top, bottom } = scroller.current!.getBoundingClientRect();
    const start = frame.current!.getBoundingClientRect().top;
    return [top - start, bottom - start];
  };
  // The first picture doesn't wait for what nobody sees yet.
  const [isShown, setShown] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setShown(true), 100);
    return () => clearTimeout(timer);
  }, []);
  /** Draws what is missing in view or near to it. */
  const draw = useEffectEvent(() => {
    const [from, to] = view();
    const [least, most] = isShown ? [near, far] : [0, 1];
    const up = drawn.isShort(from - least, to) ? most : least;
    const down = drawn.isShort(from, to + least) ? most : least;
    if (up === least && down === least) return;
    const next = drawn.between(from - up, to + down);
    if (next.first !== drawn.first || next.end !== drawn.end) setDrawn(next);
  });
  /** Gives how far the rows in view have moved, or null where nobody is to move with them. */
  const measure = useEffectEvent((): number | null => {
    const boxes = [...frame.current!.children].map((row) => row.getBoundingClientRect());
    const first = boxes[0]?.top ?? 0;
    const starts = [...boxes.map(({ top }) => top - first), (boxes.at(-1)?.bottom ?? 0) - first];
    const [from, to] = scroller.current ? view() : [0, 0];
    const moved = drawn.measure(starts, places.current, from, to);
    // Whoever sees where a list begins sees what joins there.
    return growsUp || from > 0 ? moved : null;
  });

  // What scrolls goes to its place after the rows are there for the first time.
  const [isPlaced, setPlaced] = useState(false);
  useLayoutEffect(() => setPlaced(true), []);
  /** The row to scroll to as soon as it is drawn. */
  const wanted = useRef<Row>(undefined);
  useLayoutEffect(() => {
    const { style, children } = frame.current!;
    style.paddingTop = `${drawn.above}px`;
    style.paddingBottom = `${Math.max(drawn.below, plenty)}px`;
    const moved = measure();
    const left = drawn.giveWay(moved ?? 0);
    style.paddingTop = `${drawn.above}px`;
    style.paddingBottom = `${drawn.below}px`;
    places.current = drawn.places;
    if (place) place.drawn = drawn;
    if (!isPlaced) return;
    const view = scroller.current!;
    if (moved !== null && Math.abs(left) >= 1) view.scrollTop += left;
    const target = children[drawn.rows.indexOf(wanted.current!) - drawn.first];
    if (target) {
      wanted.current = undefined;
      const [inner, outer] = [target.getBoundingClientRect(), view.getBoundingClientRect()];
      view.scrollTop += inner.top - outer.top - (outer.height - inner.height) / 2;
    }
    draw();
  }, [drawn, isPlaced, place, scroller]);
  useEffect(() => {
    if (isShown) draw();
  }, [isShown]);

  /** A row has grown, or the whole list with its phone turned. */
  const grow = useEffectEvent(() => {
    const moved = measure() ?? 0;
    places.current = drawn.places;
    const { scrollHeight, scrollTop, clientHeight } = scroller.current!;
    // Whoever reads at the end has been kept there.
    const isAtEnd = growsUp && scrollHeight - scrollTop - clientHeight < 1;
    if (Math.abs(moved) >= 1 && !isAtEnd) scroller.current!.scrollTop += moved;
    draw();
  });
  useEffect(() => {
    const view = scroller.current!;
    const follow = () => draw();
    view.addEventListener("scroll", follow, { passive: true });
    const observer = new ResizeObserver(() => grow());
    observer.observe(view);
    observer.observe(frame.current!);
    return () => {
      view.removeEventListener("scroll", follow);
      observer.disconnect();
    };
  }, [scroller]);

  const begin = useEffectEvent(() => {
    const index = rows.indexOf(beginsAt!);
    if (index < 0) return;
    wanted.current = beginsAt;
    setDrawn(new DrawnRows(keyOf, rows, index, index + 1));
  });
  useEffect(() => {
    if (beginsAt !== undefined) begin();
  }, [beginsAt]);

  return (
    <div ref={frame} className={styles.rows}>
      {rows.slice(drawn.first, drawn.end).map((row, place) => (
        <RowFrame key={keyOf(row)} row={row} index={drawn.first + place} draw={children} />
      ))}
    </div>
  );
}

interface RowFrameProps<Row> {
  row: Row;
  index: number;
  draw: (row: Row, index: number) => ReactNode;
}

/** While the list is scrolled, rows that stay aren't drawn anew. */
const RowFrame = memo(({ row, index, draw }: RowFrameProps<unknown>) => <div>{draw(row, index)}</div>) as <
  Row,
>(
  props: RowFrameProps<Row>,
) => ReactNode;
