import { type ReactNode, useEffect, useEffectEvent, useRef } from "react";
import { localNumber } from "~/core/translations";
import { isCalm } from "~/ui/motion/animate";
import { listenToGesture } from "~/ui/motion/gesture";
import { minus, type Point } from "~/ui/motion/point";
import styles from "./wheel.module.css";

const turns = 15;
const radius = 96;
/** A shorter or slower push is no fling. */
const leastFling = { way: 100, speed: 300 };

const lamps = Array.from({ length: 12 }, (_, lamp) => 30 * lamp + 15);

const degrees = ({ x, y }: Point) => (Math.atan2(y, x) * 180) / Math.PI;
const onRim = (angle: number) => {
  const radians = (angle * Math.PI) / 180;
  return `${radius * Math.sin(radians)} ${-radius * Math.cos(radians)}`;
};

interface WheelProps {
  /** What each sector is worth, clockwise from the top. */
  items: readonly number[];
  /** It spins until this one stands at the top. */
  sector: number | null;
  /** The lamps around it flash. */
  shines: boolean;
  onStopped: () => void;
  /** A finger has given it a push. */
  onFlung: () => void;
  /** Stands in its middle. */
  children: ReactNode;
}

/** A wheel of fortune. A finger can turn it a little; it swings back. */
export function Wheel({ items, sector, shines, onStopped, onFlung, children }: WheelProps) {
  const disc = useRef<HTMLDivElement>(null);
  /** In degrees, clockwise. */
  const rest = useRef(0);
  const width = 360 / items.length;

  // The browser turns it by itself, so that it runs smoothly whatever else the phone does.
  const turnTo = (angle: number, motion: string) => {
    const { style } = disc.current!;
    style.transition = motion && `transform ${motion}`;
    style.transform = `rotate(${angle}deg)`;
  };

  const spin = useEffectEvent((to: number) => {
    rest.current = Math.ceil(rest.current / 360) * 360 + turns * 360 - to * width;
    turnTo(rest.current, "5s cubic-bezier(0, 1, 0, 1)");
    // Where the user wants no motion, no transition ends.
    if (isCalm()) onStopped();
  });
  useEffect(() => {
    if (sector !== null) spin(sector);
  }, [sector]);

  const isFree = useEffectEvent(() => sector === null);
  const tellFlung = useEffectEvent(onFlung);
  useEffect(() => {
    const view = disc.current!;
    let angle = 0;
    let way = 0;
    return listenToGesture(view, {
      accepts: () => isFree(),
      start() {
        angle = rest.current;
        way = 0;
      },
      update({ focalPoint, delta }) {
        const { x, y, width, height } = view.parentElement!.getBoundingClientRect();
        const now = minus(focalPoint, { x: x + width / 2, y: y + height / 2 });
        const step = degrees(now) - degrees(minus(now, delta));
        // Past the left side the angle begins anew.
        angle += ((step + 540) % 360) - 180;
        way += Math.hypot(delta.x, delta.y);
        turnTo(angle, "");
      },
      end({ x, y }) {
        turnTo(rest.current, "1s cubic-bezier(0, 0, 0.2, 1)");
        if (way > leastFling.way && Math.hypot(x, y) > leastFling.speed) tellFlung();
      },
    });
  }, []);

  return (
    <div className={styles.wheel} data-shines={shines || undefined}>
      <div className={styles.frame}>
        {lamps.map((angle) => (
          <i key={angle} style={{ rotate: `${angle}deg` }} />
        ))}
      </div>
      <div ref={disc} className={styles.disc} onTransitionEnd={() => sector !== null && onStopped()}>
        <svg viewBox="-100 -100 200 200" aria-hidden="true">
          {items.map((points, index) => {
            const middle = index * width;
            return (
              <g key={index} data-best={points === Math.max(...items) || undefined}>
                <path
                  d={`M0 0L${onRim(middle - width / 2)}A${radius} ${radius} 0 0 1 ${onRim(middle + width / 2)}Z`}
                />
                <text transform={`rotate(${middle})`} y={-66}>
                  {localNumber(Math.round(points))}
                </text>
              </g>
            );
          })}
        </svg>
      </div>
      <svg className={styles.pointer} viewBox="0 0 24 22" aria-hidden="true">
        <path d="M2 2H22L12 20Z" />
      </svg>
      {children}
    </div>
  );
}
