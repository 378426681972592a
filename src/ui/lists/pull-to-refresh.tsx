import IconArrowDown from "@tabler/icons-react/icons/IconArrowDown";
import IconCheck from "@tabler/icons-react/icons/IconCheck";
import { type ReactNode, useEffect, useEffectEvent, useRef, useState } from "react";
import { KeyButton } from "../buttons/key-button";
import { text } from "../first-texts";
import { Spinner } from "../loading/spinner";
import { type Animation, animate } from "../motion/animate";
import { listenToGesture } from "../motion/gesture";
import { ease, swingMotion, timedMotion } from "../motion/motion";
import { hasRoomToScroll } from "../motion/room-to-scroll";
import { useJumpTopOfList } from "../navigation/navigation";
import styles from "./lists.module.css";
import { ScrollerContext } from "./scroller-context";
import { useScrollKeys } from "./use-scroll-keys";

const messages = {
  idle: () => text("Pull down to refresh"),
  ready: () => text("Release to refresh"),
  refreshing: () => text("Refreshing…"),
  completed: () => text("Up to date"),
};

const bounce = { mass: 1.9, stiffness: 170, dampingRatio: 0.445 };
/** How far the list can be pulled, from where letting go refreshes it, and how far it stays open meanwhile. */
const furthest = 100;
const enough = 80;
const height = 60;
const completedMs = 500;
const jumpMs = 1000;

interface PullToRefreshProps {
  onRefresh: () => void;
  isRefreshing: boolean;
  children: ReactNode;
}

/** A scrolling view that is refreshed by pulling it down. With the keyboard a button before its first item does it. */
export function PullToRefresh({ onRefresh, isRefreshing, children }: PullToRefreshProps) {
  const frame = useRef<HTMLDivElement>(null);
  const scroller = useRef<HTMLDivElement>(null);
  const content = useRef<HTMLDivElement>(null);
  const [phase, setPhase] = useState<keyof typeof messages>("idle");
  const pull = useRef({ distance: 0, moving: null as Animation | null });
  useScrollKeys(scroller);
  const jump = useRef<Animation>(null);
  // The browser's own way up ends where rows turn out higher than they were thought to be.
  useJumpTopOfList(() => {
    const view = scroller.current!;
    jump.current?.stop();
    jump.current = animate(timedMotion(view.scrollTop, 0, jumpMs, ease), (top) => {
      view.scrollTop = top;
    });
  });
  // Whoever takes hold of the list stays there.
  const hold = () => jump.current?.stop();

  const show = (distance: number) => {
    pull.current.distance = distance;
    content.current!.style.transform = distance ? `translateY(${distance}px)` : "";
  };
  const moveTo = (distance: number) => {
    pull.current.moving?.stop();
    // The list may have been left meanwhile.
    if (!content.current) return;
    pull.current.moving = animate(swingMotion(bounce, pull.current.distance, distance, 0.5), show);
  };
  useEffect(() => () => pull.current.moving?.stop(), []);
  const isBusy = useEffectEvent(() => isRefreshing);
  const refresh = useEffectEvent(onRefresh);

  useEffect(() => {
    const view = frame.current!;
    let pulled = 0;
    return listenToGesture(view, {
      axis: "y",
      accepts: ({ y }, target) => y > 0 && !isBusy() && !hasRoomToScroll(target, view, "y", false),
      start() {
        pull.current.moving?.stop();
        pulled = 0;
      },
      update({ delta }) {
        pulled += delta.y;
        show(Math.min(furthest, Math.max(0, pulled / 2)));
        setPhase(pull.current.distance >= enough ? "ready" : "idle");
      },
      end() {
        if (pull.current.distance >= enough) refresh();
        // A refresh that has begun keeps it open.
        setTimeout(() => isBusy() || moveTo(0));
      },
    });
  }, []);

  useEffect(() => {
    if (isRefreshing) {
      setPhase("refreshing");
      moveTo(height);
      return () => setPhase("completed");
    }
    const timer = setTimeout(
      () => {
        setPhase("idle");
        moveTo(0);
      },
      pull.current.distance > 0 ? completedMs : 0,
    );
    return () => clearTimeout(timer);
  }, [isRefreshing]);

  return (
    <div ref={frame} className={styles.frame}>
      <div ref={scroller} className={styles.scroller} onPointerDown={hold} onWheel={hold}>
        <div ref={content} className={styles.content}>
          <div className={styles.pull} style={{ height }} aria-hidden={phase === "idle"}>
            {phase === "refreshing" ? (
              <Spinner size={24} />
            ) : phase === "completed" ? (
              <IconCheck size={22} />
            ) : (
              <IconArrowDown size={22} className={phase === "ready" ? styles.turned : styles.arrow} />
            )}
            <span role="status">{messages[phase]()}</span>
          </div>
          <KeyButton name={text("Refresh")} onClick={onRefresh} />
          <ScrollerContext value={scroller}>{children}</ScrollerContext>
        </div>
      </div>
    </div>
  );
}
