import { useEffect, useRef } from "react";
import { isCalm } from "~/ui/motion/animate";
import styles from "./wheel.module.css";

const seconds = 10;
const colors = ["#4caf50", "#2196f3", "#e91e63", "#ff9800", "#9c27b0"];
/** In each burst, and bursts in a second. */
const stars = 10;
const bursts = 1.5;
/** In pixels per second, and how it changes. */
const gravity = 420;
const drag = 1.2;

interface Star {
  x: number;
  y: number;
  vx: number;
  vy: number;
  size: number;
  turn: number;
  color: string;
}

const between = (least: number, most: number) => least + Math.random() * (most - least);

/** The outline of a star with five points, one unit wide. */
const outline = new Path2D();
for (let point = 0; point < 10; point++) {
  const away = point % 2 === 0 ? 0.5 : 0.2;
  const angle = (point * Math.PI) / 5;
  outline.lineTo(away * Math.cos(angle), away * Math.sin(angle));
}
outline.closePath();

function thrown(x: number, y: number): Star {
  const angle = between(0, 2 * Math.PI);
  const speed = between(180, 620);
  return {
    ...{ x, y, vx: speed * Math.cos(angle), vy: speed * Math.sin(angle) - 160 },
    size: between(16, 28),
    turn: between(-5, 5),
    color: colors[Math.floor(Math.random() * colors.length)]!,
  };
}

/** Stars burst out of the middle and fall. Who wants no motion sees none. */
export function Confetti() {
  const canvas = useRef<HTMLCanvasElement>(null);
  useEffect(() => {
    if (isCalm()) return;
    const view = canvas.current!;
    const [width, height] = [view.clientWidth, view.clientHeight];
    // Finer than that nobody sees it fall.
    const scale = Math.min(2, devicePixelRatio);
    [view.width, view.height] = [width * scale, height * scale];
    const context = view.getContext("2d")!;
    const begun = performance.now();
    let last = begun;
    let thrownBursts = 0;
    let flying: Star[] = [];

    const draw = (now: number) => {
      const step = Math.min(0.05, (now - last) / 1000);
      const age = (now - begun) / 1000;
      last = now;
      if (age < seconds && thrownBursts <= age * bursts) {
        thrownBursts++;
        // It begins with a bang.
        const count = thrownBursts === 1 ? 4 * stars : stars;
        flying.push(...Array.from({ length: count }, () => thrown(width / 2, height / 2 - 60)));
      }
      context.setTransform(scale, 0, 0, scale, 0, 0);
      context.clearRect(0, 0, width, height);
      flying = flying.filter(({ y }) => y < height + 30);
      for (const star of flying) {
        star.vx -= star.vx * drag * step;
        star.vy += (gravity - star.vy * drag) * step;
        star.x += star.vx * step;
        star.y += star.vy * step;
        const angle = star.turn * age;
        const [cos, sin] = [Math.cos(angle) * star.size * scale, Math.sin(angle) * star.size * scale];
        context.setTransform(cos, sin, -sin, cos, star.x * scale, star.y * scale);
        context.fillStyle = star.color;
        context.fill(outline);
      }
      if (age < seconds || flying.length > 0) frame = requestAnimationFrame(draw);
    };
    let frame = requestAnimationFrame(draw);
    return () => cancelAnimationFrame(frame);
  }, []);
  return <canvas ref={canvas} className={styles.confetti} />;
}
