/*
 * Tries out a list that grows at its upper end, with numbers as rows and text of varying length.
 * The rows are a run of ascending numbers: loading puts lower ones in front, a button adds the
 * next at the end. The list reports through `onPlace` whether it stands at its end, which disables
 * the button leading there.
 */
import { useRef, useState } from "react";
import { UpwardList } from "~/ui/lists/upward-list";
import styles from "../gallery.module.css";

/**
 * Counts up to `to` without including it: 960 and 1000 give the 40 rows 960 to 999.
 */
const numbers = (from: number, to: number) => Array.from({ length: to - from }, (_, index) => from + index);
/**
 * Repeated 1 + row % 4 times, so row 964 has it once and row 962 three times.
 */
const words = "A message may take one line or several of them, which nobody knows before it is drawn. ";

/** Older rows come as the reader nears them; what comes below moves nobody who reads above. */
export default function Conversation() {
  const [rows, setRows] = useState(() => numbers(960, 1000));
  const [isBusy, setBusy] = useState(false);
  const [isAtEnd, setAtEnd] = useState(true);
  const list = useRef<{ toEnd(): void }>(null);
  const loadOlder = () => {
    setBusy(true);
    setTimeout(() => {
      // Starts from the rows present when the timer fires, so one added meanwhile isn't lost. With
      // 960 in front, 920 to 959 are added; at 0 the range is empty and nothing changes.
      setRows((shown) => [...numbers(Math.max(0, shown[0]! - 40), shown[0]!), ...shown]);
      setBusy(false);
    }, 500);
  };
  return (
    <div className={styles.filled}>
      <div className={styles.choices}>
        <button type="button" onClick={() => setRows((shown) => [...shown, shown.at(-1)! + 1])}>
          Hear something
        </button>
        <button type="button" onClick={() => setRows(numbers(0, 3))}>
          Only three
        </button>
        <button type="button" disabled={isAtEnd} onClick={() => list.current!.toEnd()}>
          To the end
        </button>
      </div>
      <div style={{ flex: 1, minHeight: 0 }}>
        <UpwardList
          ref={list}
          rows={rows}
          keyOf={String}
          hasOlder={rows[0]! > 0}
          isBusy={isBusy}
          failure={null}
          onOlder={loadOlder}
          onPlace={setAtEnd}
        >
          {(row) => (
            <p style={{ padding: "8px 16px" }}>
              {row}: {words.repeat(1 + (row % 4))}
            </p>
          )}
        </UpwardList>
      </div>
    </div>
  );
}
