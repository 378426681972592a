/*
 * Tries out virtual rows with 2000 entries of very different heights, which can be added,
 * enlarged, removed and moved while one scrolls. The rows live in state, and each button replaces
 * the array. The scrolling element belongs to this component and reaches the rows through a
 * context.
 */
import { useRef, useState } from "react";
import { ScrollerContext } from "~/ui/lists/scroller-context";
import { VirtualRows } from "~/ui/lists/virtual-rows";
import styles from "../gallery.module.css";

/**
 * The height is fixed by the index when the row is made: index 1 gets 30 + 37 = 67, index 10 gets
 * 30 + 370 % 90 = 40, and index 1550 gets 16000.
 */
interface Row {
  name: string;
  height: number;
}

/**
 * The name stays the same when a row grows or moves, so the list can recognise it as the same row.
 */
const keyOf = ({ name }: Row) => name;
/** Far down some are twenty screens high. */
const newRow = (name: string, index: number): Row => ({
  name,
  height: index > 1500 && index % 50 === 0 ? 16_000 : 30 + ((index * 37) % 90),
});

/** Whoever reads in the middle stays there, whatever happens above. */
export default function LongList() {
  const scroller = useRef<HTMLDivElement>(null);
  const [rows, setRows] = useState(() =>
    Array.from({ length: 2000 }, (_, index) => newRow(`${index}`, index)),
  );
  // Compares by identity, so it has to be given an object from the current `rows`. Growing
  // replaces a row by a copy and leaves the other objects as they are.
  const without = (row: Row) => rows.filter((other) => other !== row);
  return (
    <div className={styles.filled}>
      <div className={styles.choices}>
        <button type="button" onClick={() => setRows([newRow(`new ${rows.length}`, 1), ...rows])}>
          One joins
        </button>
      </div>
      <div ref={scroller} style={{ flex: 1, minHeight: 0, overflow: "auto" }} data-scroller>
        <ScrollerContext value={scroller}>
          <VirtualRows rows={rows} keyOf={keyOf}>
            {(row) => (
              <div style={{ height: row.height, border: "1px solid" }} data-row={row.name}>
                {row.name}
                <button
                  type="button"
                  onClick={() => setRows(rows.map((one) => (one === row ? { ...one, height: 300 } : one)))}
                >
                  Grow
                </button>
                <button type="button" onClick={() => setRows(without(row))}>
                  Go
                </button>
                <button type="button" onClick={() => setRows([row, ...without(row)])}>
                  To the top
                </button>
              </div>
            )}
          </VirtualRows>
        </ScrollerContext>
      </div>
    </div>
  );
}
