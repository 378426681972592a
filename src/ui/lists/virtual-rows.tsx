import {
  type ReactElement,
  type ReactNode,
  useContext,
  useEffect,
  useEffectEvent,
  useLayoutEffect,
  useMemo,
  useRef,
  useState,
} from "react";
import { ListPlaceContext } from "./list-place";
import styles from "./lists.module.css";
import { type Drawn, RowRoom } from "./row-room";
import { ScrollerContext } from "./scroller-context";

/** So many rows fill most screens. They are drawn before anything has been measured. */
const screenful = 14;
/** Rows are there before the view comes so near to them. A few more are drawn at once. */
const [near, far] = [350, 400];
/** More than are drawn at once. */
const mostKept = 100;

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
 * Rows of which only those near the screen exist. Their heights may differ. Whatever comes, goes or turns out higher
 * above the view, the reader stays where they are.
 */
export function VirtualRows<Row>(props: VirtualRowsProps<Row>) {
  const { rows, keyOf, children, beginsAt, growsUp = false } = props;
  const scroller = useContext(ScrollerContext);
  const frame = useRef<HTMLDivElement>(null);
  const place = useContext(ListPlaceContext);
  const [room] = useState(() => (place?.room as RowRoom<Row> | undefined) ?? new RowRoom(keyOf));
  useEffect(() => {
    if (place) place.room = room;
  }, [place, room]);

  const [known, setDrawn] = useState<Drawn<Row>>(() => {
    const { first, end } = room.drawn ?? { first: growsUp ? rows.length : 0, end: 0 };
    const count = Math.max(end - first, screenful);
    const start = Math.max(0, Math.min(first, rows.length - count));
    return { rows, first: start, end: Math.min(start + count, rows.length) };
  });
  /** How far below the beginning of the rows the reader saw each one, before others were drawn. */
  const seen = useRef(new Map<string, number>());
  /** The one to scroll to as soon as it is drawn. */
  const wanted = useRef<Row>(undefined);

  const stand = () => {
    const { rows, first } = room.drawn!;
    return [...frame.current!.children].map((element, index) => ({
      row: rows[first + index]!,
      box: element.getBoundingClientRect(),
    }));
  };
  const measure = () => {
    const view = scroller.current!.getBoundingClientRect();
    const start = frame.current!.getBoundingClientRect().top;
    seen.current.clear();
    for (const { row, box } of stand()) {
      room.measure(row, box.height);
      // Whoever sees where a list begins sees what joins there.
      const isSeen = (growsUp || start < view.top) && box.bottom > view.top && box.top < view.bottom;
      if (isSeen) seen.current.set(keyOf(row), box.top - start);
    }
  };

  let drawn = known;
  if (known.rows !== rows) {
    if (frame.current) measure();
    drawn = room.follow(known, rows, screenful);
    setDrawn(drawn);
  }

  const look = useEffectEvent(() => {
    const view = scroller.current!.getBoundingClientRect();
    // Another tab is on show.
    if (view.height === 0) return;
    const { top, bottom } = frame.current!.getBoundingClientRect();
    const isShortAbove = drawn.first > 0 && top + room.above > view.top - near;
    const isShortBelow = drawn.end < rows.length && bottom - room.below < view.bottom + near;
    if (!isShortAbove && !isShortBelow) return;
    measure();
    setDrawn(room.rowsIn(drawn, view.top - top - far, view.bottom - top + far));
  });
  useEffect(() => {
    const view = scroller.current!;
    const follow = () => look();
    view.addEventListener("scroll", follow, { passive: true });
    const observer = new ResizeObserver(follow);
    observer.observe(view);
    observer.observe(frame.current!);
    return () => {
      view.removeEventListener("scroll", follow);
      observer.disconnect();
    };
  }, [scroller]);

  useLayoutEffect(() => {
    const before = room.drawn;
    const isSame = before?.rows === drawn.rows;
    room.drawn = drawn;
    const { rows, first, end } = drawn;
    const all = frame.current!;
    /** Gives the rows before the drawn ones their room. Tells how far that moves what the reader sees. */
    const leaveAbove = (height: number): number => {
      room.above = height;
      all.style.paddingTop = `${height}px`;
      if (seen.current.size === 0) return 0;
      const start = all.getBoundingClientRect().top;
      const moves = stand().flatMap(({ row, box }) => {
        const top = seen.current.get(keyOf(row));
        return top === undefined ? [] : box.top - start - top;
      });
      // One of them may have gone elsewhere by itself.
      return moves.reduce((one, other) => (Math.abs(other) < Math.abs(one) ? other : one), moves[0] ?? 0);
    };
    const below = isSame ? room.below + room.between(rows, end, before.end) : 0;
    room.below = below > 0 && end < rows.length ? below : room.between(rows, end, rows.length);
    all.style.paddingBottom = `${room.below}px`;
    const moved = leaveAbove(
      isSame ? room.above + room.between(rows, before.first, first) : room.between(rows, 0, first),
    );
    // To scroll would end a fling: as long as there is room, that takes up the difference.
    if (isSame && first > 0 && room.above > moved) {
      if (moved) leaveAbove(room.above - moved);
    } else {
      const left = leaveAbove(room.between(rows, 0, first));
      if (Math.abs(left) >= 1) scroller.current!.scrollTop += left;
    }

    const target = rows.indexOf(wanted.current!, first) - first;
    if (target >= 0 && target < end - first) {
      wanted.current = undefined;
      const view = scroller.current!.getBoundingClientRect();
      const { top, height } = all.children[target]!.getBoundingClientRect();
      scroller.current!.scrollTop += top - view.top - (view.height - height) / 2;
    }
    if (scroller.current) look();
  }, [drawn, keyOf, room, scroller]);

  const begin = useEffectEvent(() => {
    const index = rows.indexOf(beginsAt!);
    if (index < 0) return;
    wanted.current = beginsAt;
    seen.current.clear();
    const first = Math.max(0, index - screenful / 2);
    setDrawn({ rows, first, end: Math.min(rows.length, first + screenful) });
  });
  useEffect(() => {
    if (beginsAt !== undefined) begin();
  }, [beginsAt]);

  // While the list is scrolled, rows that stay aren't drawn anew.
  const draw = useMemo(() => {
    const kept = new Map<number, ReactElement>();
    return (index: number) => {
      const row = rows[index]!;
      const known = kept.get(index) ?? <div key={keyOf(row)}>{children(row, index)}</div>;
      if (kept.size > mostKept) kept.clear();
      kept.set(index, known);
      return known;
    };
  }, [rows, keyOf, children]);

  return (
    <div ref={frame} className={styles.rows}>
      {Array.from({ length: drawn.end - drawn.first }, (_, index) => draw(drawn.first + index))}
    </div>
  );
}
