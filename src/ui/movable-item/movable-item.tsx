import { type ReactNode, useEffect, useEffectEvent, useLayoutEffect, useRef } from "react";
import type { Notifier } from "~/core/notifier";
import { listenToGesture } from "../motion/gesture";
import { minus, type Point } from "../motion/point";
import { type DeleteZone, isOverDeleteZone } from "./delete-zone";
import { applied, type Matrix, multiplied, rotation, scaling, translation } from "./matrix";
import styles from "./movable-item.module.css";

/** What the keys do to an item that has the focus. */
const keySteps: Record<string, (middle: Point) => Matrix> = {
  ArrowLeft: () => translation({ x: -8, y: 0 }),
  ArrowRight: () => translation({ x: 8, y: 0 }),
  ArrowUp: () => translation({ x: 0, y: -8 }),
  ArrowDown: () => translation({ x: 0, y: 8 }),
  "+": (middle) => scaling(1.1, middle),
  "-": (middle) => scaling(1 / 1.1, middle),
  "<": (middle) => rotation(-0.1, middle),
  ">": (middle) => rotation(0.1, middle),
};

interface MovableItemProps {
  /** Where the item lies; a gesture sets it, and the item follows whoever else does. */
  transform: Notifier<Matrix>;
  children: ReactNode;
  /** Without one the item can't be dropped away. */
  deleteZone?: DeleteZone;
  onDelete?: () => void;
}

/** An item on a canvas that fingers move, pinch and turn. It begins in the middle of the box around it. */
export function MovableItem({ transform, children, deleteZone, onDelete }: MovableItemProps) {
  const box = useRef<HTMLDivElement>(null);
  const item = useRef<HTMLDivElement>(null);
  const remove = useEffectEvent(() => onDelete?.());

  useLayoutEffect(() => {
    const show = (matrix: Matrix) => {
      item.current!.style.transform = `matrix(${matrix.join()})`;
    };
    show(transform.value);
    return transform.listen(show);
  }, [transform]);

  useEffect(() => {
    const canvas = box.current!;
    const element = item.current!;
    const apply = (...steps: Matrix[]) =>
      transform.set(steps.reduce((matrix, step) => multiplied(step, matrix), transform.value));
    const within = (point: Point): Point => {
      const { left, top } = canvas.getBoundingClientRect();
      return minus(point, { x: left, y: top });
    };
    let last = { scale: 1, rotation: 0 };
    const endGestures = listenToGesture(element, {
      start() {
        last = { scale: 1, rotation: 0 };
        deleteZone?.isMoving.set(true);
      },
      update({ focalPoint, delta, scale, rotation: angle }) {
        const point = within(focalPoint);
        apply(translation(delta), scaling(scale / last.scale, point), rotation(angle - last.rotation, point));
        last = { scale, rotation: angle };
        if (!deleteZone) return;
        const screen = canvas.closest("#root > *")!.getBoundingClientRect();
        const place = minus(focalPoint, { x: screen.left, y: screen.top });
        const isOver = isOverDeleteZone(place, screen.width, screen.height);
        if (isOver !== deleteZone.isOver.value) deleteZone.isOver.set(isOver);
      },
      end() {
        deleteZone?.isMoving.set(false);
        if (!deleteZone?.isOver.value) return;
        deleteZone.isOver.set(false);
        remove();
      },
    });

    const turnWheel = (event: WheelEvent) => {
      event.preventDefault();
      const point = within({ x: event.clientX, y: event.clientY });
      apply(scaling(1 + event.deltaY / 1000, point), rotation(event.deltaX / 1000, point));
    };
    const pressKey = (event: KeyboardEvent) => {
      const middle = applied(transform.value, { x: canvas.clientWidth / 2, y: canvas.clientHeight / 2 });
      const step = keySteps[event.key]?.(middle);
      if (step) apply(step);
      else if (event.key === "Delete") remove();
      else return;
      event.preventDefault();
    };
    element.addEventListener("wheel", turnWheel);
    element.addEventListener("keydown", pressKey);
    return () => {
      endGestures();
      element.removeEventListener("wheel", turnWheel);
      element.removeEventListener("keydown", pressKey);
    };
  }, [transform, deleteZone]);

  return (
    <div ref={box} className={styles.canvas}>
      <div ref={item} className={styles.item}>
        <div>{children}</div>
      </div>
    </div>
  );
}
