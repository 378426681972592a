import IconArrowDown from "@tabler/icons-react/icons/IconArrowDown";
import IconCheck from "@tabler/icons-react/icons/IconCheck";
import { type ReactNode, useEffect, useRef, useState } from "react";
import { text } from "~/core/translations";
import { Spinner } from "../loading/spinner";
import { type Animation, animate } from "../motion/animate";
import { swingMotion } from "../motion/motion";
import { hasRoomToScroll } from "../motion/room-to-scroll";
import styles from "./lists.module.css";
import { useScrollKeys } from "./use-scroll-keys";
import { ScrollerContext } from "./virtual-rows";

type Phase = "idle" | "ready" | "refreshing" | "completed";

const messages: Record<Phase, string> = {
  idle: "Pull down Refresh",
  ready: "release to refresh",
  refreshing: "Refreshing",
  completed: "on Complete",
};

const bounce = { mass: 1.9, stiffness: 170, dampingRatio: 0.445 };
/** How far the list can be pulled, from where letting go refreshes it, and how far it stays open meanwhile. */
const furthest = 100;
const enough = 80;
const height = 60;
const completedMs = 500;
const slop = 6;

interface PullToRefreshProps {
  onRefresh: () => void;
  isRefreshing: boolean;
  children: ReactNode;
}

/** A scrolling view that is refreshed by pulling it down. With the keyboard a button before its first item does it. */
export function PullToRefresh({ onRefresh, isRefreshing, children }: PullToRefreshProps) {
  const scroller = useRef<HTMLDivElement>(null);
  const content = useRef<HTMLDivElement>(null);
  const [phase, setPhase] = useState<Phase>("idle");
  const latest = useRef({ onRefresh, isRefreshing });
  latest.current = { onRefresh, isRefreshing };
  useScrollKeys(scroller);
  const pull = useRef({ distance: 0, moving: null as Animation | null });

  const show = (distance: number) => {
    pull.current.distance = distance;
    content.current!.style.transform = distance ? `translateY(${distance}px)` : "";
  };
  const moveTo = (distance: number) => {
    pull.current.moving?.stop();
    pull.current.moving = animate(swingMotion(bounce, pull.current.distance, distance, 0.5), show);
  };

  useEffect(() => {
    const view = scroller.current!;
    let start: Touch | null = null;
    let isPulling = false;

    const begin = (event: TouchEvent) => {
      start = latest.current.isRefreshing ? null : event.touches[0]!;
    };
    const move = (event: TouchEvent) => {
      if (!start) return;
      const touch = event.touches[0]!;
      const distance = touch.clientY - start.clientY;
      if (!isPulling) {
        const across = Math.abs(touch.clientX - start.clientX);
        if (Math.max(Math.abs(distance), across) < slop) return;
        const isAtTop = !hasRoomToScroll(start.target as Element, view.parentElement!, "y", false);
        if (distance < across) start = null;
        if (distance < across || !isAtTop) return;
        isPulling = true;
        pull.current.moving?.stop();
      }
      if (event.cancelable) event.preventDefault();
      show(Math.min(furthest, Math.max(0, distance / 2)));
      setPhase(pull.current.distance >= enough ? "ready" : "idle");
    };
    const end = () => {
      start = null;
      if (!isPulling) return;
      isPulling = false;
      if (pull.current.distance >= enough) latest.current.onRefresh();
      // Without a connection no refresh begins.
      setTimeout(() => latest.current.isRefreshing || moveTo(0));
    };

    const listening = new AbortController();
    const { signal } = listening;
    view.addEventListener("touchstart", begin, { signal, passive: true });
    view.addEventListener("touchmove", move, { signal, passive: false });
    view.addEventListener("touchend", end, { signal });
    view.addEventListener("touchcancel", end, { signal });
    return () => {
      listening.abort();
      pull.current.moving?.stop();
    };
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
    <div ref={scroller} className={styles.scroller}>
      <div ref={content} className={styles.content}>
        <div className={styles.pull} style={{ height }} aria-hidden={phase === "idle"}>
          {phase === "refreshing" ? (
            <Spinner size={24} />
          ) : phase === "completed" ? (
            <IconCheck size={22} />
          ) : (
            <IconArrowDown size={22} className={phase === "ready" ? styles.turned : styles.arrow} />
          )}
          <span role="status">{text(messages[phase])}</span>
        </div>
        <button type="button" className={styles.refresh} onClick={onRefresh}>
          {text("Refresh")}
        </button>
        <ScrollerContext value={scroller}>{children}</ScrollerContext>
      </div>
    </div>
  );
}
