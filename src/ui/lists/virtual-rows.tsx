import { type ReactNode, useContext, useRef, useState } from "react";
import { Virtualizer } from "virtua";
import { useSize } from "../use-size";
import { ScrollerContext } from "./scroller-context";

interface VirtualRowsProps<Row> {
  rows: readonly Row[];
  keyOf: (row: Row) => string;
  children: (row: Row, index: number) => ReactNode;
}

/** Rows of which only those near the screen exist. Their heights may differ. */
export function VirtualRows<Row>({ rows, keyOf, children }: VirtualRowsProps<Row>) {
  const scroller = useContext(ScrollerContext);
  const frame = useRef<HTMLDivElement>(null);
  const [above, setAbove] = useState(0);
  // What stands above may change its height at any time.
  const content = useRef<Element | null>(null);
  useSize(content, () => setAbove(frame.current!.offsetTop));
  return (
    <div
      ref={(element) => {
        frame.current = element;
        content.current = element?.parentElement ?? null;
      }}
    >
      <Virtualizer scrollRef={scroller} startMargin={above} data={rows}>
        {(row, index) => <div key={keyOf(row)}>{children(row, index)}</div>}
      </Virtualizer>
    </div>
  );
}
