import IconRefresh from "@tabler/icons-react/icons/IconRefresh";
import { type ReactNode, useEffect, useRef } from "react";
import { KeyButton } from "~/ui/buttons/key-button";
import { text } from "~/ui/first-texts";
import { Spinner } from "~/ui/loading/spinner";
import type { PagerController } from "~/ui/pager/pager-controller";
import styles from "./feed.module.css";

/** The part of a page by which the first one has to be pulled down. */
const enough = 0.09;

interface PullDownProps {
  controller: PagerController;
  firstPage: number;
  isRefreshing: boolean;
  onRefresh: () => void;
  children: ReactNode;
}

/** Loads pages anew when the first one is pulled down. With the keyboard a button does it. */
export function PullDown({ controller, firstPage, isRefreshing, onRefresh, children }: PullDownProps) {
  const mark = useRef<HTMLDivElement>(null);
  const pulled = () => Math.max(0, firstPage - controller.moved.value) / enough;

  useEffect(
    () =>
      controller.moved.listen((page) => {
        if (page <= firstPage)
          mark.current!.style.setProperty("--pulled", String(Math.min(1, (firstPage - page) / enough)));
      }),
    [controller, firstPage],
  );

  return (
    <div className={styles.pullDown} onPointerUp={() => !isRefreshing && pulled() >= 1 && onRefresh()}>
      <KeyButton name={text("Refresh")} onClick={onRefresh} />
      {children}
      <div ref={mark} className={styles.mark} data-refreshing={isRefreshing || undefined}>
        {isRefreshing ? <Spinner size={26} /> : <IconRefresh size={22} aria-hidden="true" />}
      </div>
    </div>
  );
}
