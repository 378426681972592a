import IconHeartFilled from "@tabler/icons-react/icons/IconHeartFilled";
import { type MouseEvent, type ReactNode, useRef, useState } from "react";
import { toggleLike } from "./operations/like";
import styles from "./post-item.module.css";
import type { PostOnShow } from "./post-on-show";

const secondTapMs = 300;
const nearby = 50;

/** Does with two taps what the heart in the column does; a new like rises where the finger was. */
export function DoubleTapLike({ shown, children }: { shown: PostOnShow; children: ReactNode }) {
  const last = useRef({ time: 0, x: 0, y: 0 });
  const [hearts, setHearts] = useState<readonly { key: number; x: number; y: number }[]>([]);

  const tap = ({ timeStamp: time, clientX: x, clientY: y, detail, currentTarget }: MouseEvent) => {
    const { current: first } = last;
    const isSecond = time - first.time < secondTapMs && Math.hypot(x - first.x, y - first.y) < nearby;
    // Keys that press a button make clicks, too.
    last.current = { time: isSecond || detail === 0 ? 0 : time, x, y };
    if (!isSecond) return;
    const around = currentTarget.getBoundingClientRect();
    if (!shown.state.isLiked) setHearts([...hearts, { key: time, x: x - around.left, y: y - around.top }]);
    void toggleLike(shown);
  };

  return (
    // biome-ignore lint/a11y/useKeyWithClickEvents: the heart in the column has the keys.
    // biome-ignore lint/a11y/noStaticElementInteractions: it only adds to what its pages do.
    <div className={styles.content} onClick={tap}>
      {children}
      {hearts.map(({ key, x, y }) => (
        <IconHeartFilled
          key={key}
          size={100}
          className={styles.heart}
          style={{ left: x, top: y }}
          onAnimationEnd={() => setHearts((all) => all.filter((heart) => heart.key !== key))}
        />
      ))}
    </div>
  );
}
