import {
  type ReactNode,
  useContext,
  useEffect,
  useEffectEvent,
  useLayoutEffect,
  useRef,
  useState,
} from "react";
import { Virtualizer, type VirtualizerHandle } from "virtua";
import { useSize } from "../hooks/use-size";
import { ListPlaceContext } from "./list-place";
import { ScrollerContext } from "./scroller-context";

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
  const [above, setAbove] = useState(0);
  // What stands above may change its height at any time.
  const content = useRef<Element | null>(null);
  useLayoutEffect(() => {
    content.current = frame.current!.parentElement;
  }, []);
  const measure = () => setAbove(frame.current!.offsetTop);
  useSize(content, measure);
  // A few rows may stand at the bottom of a larger view.
  useSize(frame, measure);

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

  return (
    <div ref={frame}>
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
        {(row, index) => <div key={keyOf(row)}>{children(row, index)}</div>}
      </Virtualizer>
    </div>
  );
}
