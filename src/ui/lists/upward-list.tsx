import { type ReactNode, type Ref, useEffect, useImperativeHandle, useLayoutEffect, useRef } from "react";
import type { Failure } from "~/core/outcome";
import { useSize } from "../hooks/use-size";
import { Spinner } from "../loading/spinner";
import styles from "./lists.module.css";
import { MissingPage } from "./missing-page";
import { ScrollerContext } from "./scroller-context";
import { useIsNear } from "./use-is-near";
import { useScrollKeys } from "./use-scroll-keys";
import { VirtualRows } from "./virtual-rows";

/** So near to the end the reader sees the newest row, and so far from it they want a way back. */
const [near, away] = [10, 100];

const sizesOf = ({ scrollHeight, clientHeight }: Element): string => `${scrollHeight} ${clientHeight}`;

interface UpwardListProps<Row> {
  /** Oldest first. */
  rows: readonly Row[];
  keyOf: (row: Row) => string;
  children: (row: Row, index: number) => ReactNode;
  hasOlder: boolean;
  isBusy: boolean;
  /** Why older rows didn't come: they are asked for again when the reader wants them. */
  failure: Failure | null;
  onOlder: () => void;
  /** Told whether the reader sees the newest row, and whether they have left it behind. */
  onPlace?: (isAtEnd: boolean, isAway: boolean) => void;
  ref?: Ref<{ toEnd(): void }>;
}

/** A list that is read from its end, such as a conversation. Whoever is there stays there when something comes. */
export function UpwardList<Row>({ rows, hasOlder, isBusy, failure, ...more }: UpwardListProps<Row>) {
  const { keyOf, children, onOlder, onPlace, ref } = more;
  const scroller = useRef<HTMLDivElement>(null);
  const oldest = useRef<HTMLDivElement>(null);
  const content = useRef<HTMLDivElement>(null);
  /** `stays`: what comes is scrolled to. */
  const place = useRef({ stays: true, isAway: false, sizes: "" });
  useScrollKeys(scroller);

  const toEnd = () => {
    const view = scroller.current!;
    view.scrollTop = view.scrollHeight;
    // What the user has just sent may come in before the scrolling is told of.
    place.current.stays = true;
    place.current.sizes = sizesOf(view);
  };
  const note = () => {
    const view = scroller.current!;
    const { stays, isAway, sizes } = place.current;
    // It wasn't the reader who moved.
    if (stays && sizes !== sizesOf(view)) toEnd();
    const distance = view.scrollHeight - view.scrollTop - view.clientHeight;
    const isAtEnd = distance < near;
    place.current = {
      stays: isAtEnd,
      isAway: distance > away || (isAway && !isAtEnd),
      sizes: sizesOf(view),
    };
    onPlace?.(isAtEnd, place.current.isAway);
  };
  const stay = () => {
    if (place.current.stays) toEnd();
    note();
  };
  // Who unfolds the newest row reads on where they were.
  const readOn = () => {
    place.current.stays = false;
    setTimeout(() => scroller.current && note());
  };
  useLayoutEffect(stay, [rows]);
  // Rows are measured once they are drawn, and the keyboard takes half of the view.
  useSize(content, stay);
  useSize(scroller, stay);
  useImperativeHandle(ref, () => ({ toEnd }), []);

  const isNearOldest = useIsNear(oldest);
  const [first] = rows;
  // The few that have just come may leave the reader as near as before.
  useEffect(() => {
    if (isNearOldest && hasOlder && !isBusy && !failure) onOlder();
  }, [isNearOldest, hasOlder, isBusy, failure, onOlder, first]);

  return (
    <div ref={scroller} className={styles.scroller} onScroll={note} onClickCapture={readOn}>
      <ScrollerContext value={scroller}>
        <div ref={content} className={styles.upward}>
          <div ref={oldest} className={styles.oldest}>
            {isBusy && <Spinner size={28} />}
            {failure && <MissingPage failure={failure} onRetry={onOlder} />}
          </div>
          <VirtualRows rows={rows} keyOf={keyOf} growsUp>
            {children}
          </VirtualRows>
        </div>
      </ScrollerContext>
    </div>
  );
}
