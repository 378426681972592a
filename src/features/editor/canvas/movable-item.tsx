import type { TablerIcon } from "@tabler/icons-react";
import IconArrowDown from "@tabler/icons-react/icons/IconArrowDown";
import IconArrowLeft from "@tabler/icons-react/icons/IconArrowLeft";
import IconArrowRight from "@tabler/icons-react/icons/IconArrowRight";
import IconArrowUp from "@tabler/icons-react/icons/IconArrowUp";
import IconMinus from "@tabler/icons-react/icons/IconMinus";
import IconPlus from "@tabler/icons-react/icons/IconPlus";
import IconRotate from "@tabler/icons-react/icons/IconRotate";
import IconRotateClockwise from "@tabler/icons-react/icons/IconRotateClockwise";
import IconTrash from "@tabler/icons-react/icons/IconTrash";
import { type ReactNode, useEffect, useEffectEvent, useLayoutEffect, useRef } from "react";
import type { Notifier } from "~/core/notifier";
import { animate } from "~/ui/motion/animate";
import { listenToGesture } from "~/ui/motion/gesture";
import { timedMotion } from "~/ui/motion/motion";
import { clamp, minus, type Point, times } from "~/ui/motion/point";
import { wheelGrowth } from "~/ui/motion/wheel-growth";
import { text } from "../texts";
import styles from "./canvas.module.css";
import type { DeleteZone } from "./delete-zone";
import { applied, type Matrix, multiplied, rotation, scaleOf, scaling, translation } from "./matrix";
import { type Guides, isSame, noGuides, snapped } from "./snapping";

/** What a key does to an item that has the focus, and the button beside it. */
interface Step {
  key: string;
  name: () => string;
  Icon: TablerIcon;
  of: (middle: Point) => Matrix;
}

const steps: readonly Step[] = [
  { key: "ArrowLeft", name: () => text("Left"), Icon: IconArrowLeft, of: () => translation({ x: -8, y: 0 }) },
  { key: "ArrowUp", name: () => text("Up"), Icon: IconArrowUp, of: () => translation({ x: 0, y: -8 }) },
  { key: "ArrowDown", name: () => text("Down"), Icon: IconArrowDown, of: () => translation({ x: 0, y: 8 }) },
  {
    key: "ArrowRight",
    name: () => text("Right"),
    Icon: IconArrowRight,
    of: () => translation({ x: 8, y: 0 }),
  },
  { key: "-", name: () => text("Smaller"), Icon: IconMinus, of: (middle) => scaling(1 / 1.1, middle) },
  { key: "+", name: () => text("Larger"), Icon: IconPlus, of: (middle) => scaling(1.1, middle) },
  { key: "<", name: () => text("Turn left"), Icon: IconRotate, of: (middle) => rotation(-0.1, middle) },
  {
    key: ">",
    name: () => text("Turn right"),
    Icon: IconRotateClockwise,
    of: (middle) => rotation(0.1, middle),
  },
];

/** Between these an item can be seen, and caught again. */
const smallest = 0.15;
const largest = 20;

interface MovableItemProps {
  /** Where the item lies; a gesture sets it, and the item follows whoever else does. */
  transform: Notifier<Matrix>;
  children: ReactNode;
  /** Said with the buttons that do what fingers can. */
  name: string;
  /** Without one the item can't be dropped away. */
  deleteZone?: DeleteZone;
  onDelete?: () => void;
  /** Told the lines that the item has snapped to. */
  guides?: Notifier<Guides>;
  /** It lies under all others: two fingers take hold of it wherever they touch the canvas. */
  isBackground?: boolean;
}

/** An item on a canvas that fingers move, pinch and turn. It begins in the middle of the box around it. */
export function MovableItem(props: MovableItemProps) {
  const { transform, children, name, deleteZone, onDelete, guides, isBackground = false } = props;
  const box = useRef<HTMLDivElement>(null);
  const item = useRef<HTMLDivElement>(null);
  const remove = useEffectEvent(() => onDelete?.());

  const take = ({ of }: Step) => {
    const { offsetWidth, offsetHeight } = box.current!;
    const before = transform.value;
    const after = multiplied(of(applied(before, { x: offsetWidth / 2, y: offsetHeight / 2 })), before);
    const size = scaleOf(after);
    if (size >= smallest && size <= largest) transform.set(after);
  };
  const takeNow = useEffectEvent(take);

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
    const after = (steps: readonly Matrix[], matrix: Matrix) =>
      steps.reduce((matrix, step) => multiplied(step, matrix), matrix);
    const apply = (...steps: Matrix[]) => transform.set(after(steps, transform.value));
    const growth = (wanted: number) => {
      const size = scaleOf(transform.value);
      return clamp(size * wanted, smallest, largest) / size;
    };
    /** The canvas may be shown larger or smaller than it is. Under a gesture it stands still. */
    const measured = () => {
      const { left, top, width } = canvas.getBoundingClientRect();
      const { offsetWidth, offsetHeight } = canvas;
      const size = { width: offsetWidth, height: offsetHeight };
      return { corner: { x: left, y: top }, size, unitsPerPixel: offsetWidth / width };
    };
    let frame = measured();
    const within = (point: Point): Point => times(minus(point, frame.corner), frame.unitsPerPixel);
    const middle = () => applied(transform.value, { x: canvas.offsetWidth / 2, y: canvas.offsetHeight / 2 });
    /** Out of sight, it could never be caught again. */
    const comeBack = () => {
      const from = middle();
      const to = {
        x: clamp(from.x, 0, canvas.offsetWidth),
        y: clamp(from.y, 0, canvas.offsetHeight),
      };
      const start = transform.value;
      const way = minus(to, from);
      if (way.x === 0 && way.y === 0) return;
      returning = animate(timedMotion(0, 1, 200), (share) =>
        transform.set(multiplied(translation(times(way, share)), start)),
      );
    };
    let returning: ReturnType<typeof animate> | undefined;
    let last = { scale: 1, rotation: 0 };
    /** Where the fingers have taken the item; it shows where it snaps to. */
    let taken = transform.value;
    let isMoved = false;
    const layer = canvas.closest<HTMLElement>(`.${styles.layer}`);
    const held = isBackground ? layer! : element;
    /** A layer of its own moves without the others being painted again. */
    const lift = (isLifted: boolean) => {
      element.style.willChange = isLifted ? "transform" : "";
    };
    const endGestures = listenToGesture(held, {
      around: layer ?? undefined,
      accepts: (_, __, fingers) => !isBackground || fingers > 1,
      // Under a finger already: the first step of a drag has enough to do.
      down: () => lift(!isBackground),
      letGo: () => lift(false),
      start() {
        if (!isMoved) taken = transform.value;
        isMoved = true;
        frame = measured();
        returning?.stop();
        last = { scale: 1, rotation: 0 };
        lift(true);
      },
      update({ focalPoint, delta, scale, rotation: angle }) {
        // It measures the bin, and so comes before all that changes the page.
        const isOverBin = deleteZone?.drag(focalPoint);
        const point = within(focalPoint);
        const steps = [
          translation(times(delta, frame.unitsPerPixel)),
          scaling(growth(scale / last.scale), point),
          rotation(angle - last.rotation, point),
        ];
        taken = after(steps, taken);
        last = { scale, rotation: angle };
        const near = snapped(taken, frame.size);
        transform.set(near.matrix);
        if (guides && !isSame(near.guides, guides.value)) guides.set(near.guides);
        element.style.opacity = isOverBin ? "0.5" : "";
      },
      end() {
        isMoved = false;
        element.style.opacity = "";
        lift(false);
        guides?.set(noGuides);
        if (deleteZone?.drop()) remove();
        else comeBack();
      },
    });

    const turnWheel = (event: WheelEvent) => {
      if (event.defaultPrevented) return;
      event.preventDefault();
      frame = measured();
      const point = within({ x: event.clientX, y: event.clientY });
      apply(scaling(growth(wheelGrowth(event.deltaY, event)), point), rotation(event.deltaX / 1000, point));
    };
    const pressKey = (event: KeyboardEvent) => {
      const step = steps.find(({ key }) => key === event.key);
      if (step) takeNow(step);
      else if (event.key === "Delete") remove();
      else return;
      event.preventDefault();
    };
    held.addEventListener("wheel", turnWheel);
    element.addEventListener("keydown", pressKey);
    return () => {
      returning?.stop();
      endGestures();
      held.removeEventListener("wheel", turnWheel);
      element.removeEventListener("keydown", pressKey);
    };
  }, [transform, deleteZone, guides, isBackground]);

  return (
    <div ref={box} className={styles.place}>
      <div ref={item} className={styles.item}>
        <div>{children}</div>
      </div>
      <fieldset className={styles.steps} aria-label={name}>
        {steps.map((step) => (
          <button key={step.key} type="button" aria-label={step.name()} onClick={() => take(step)}>
            <step.Icon size={22} />
          </button>
        ))}
        {onDelete && (
          <button type="button" aria-label={text("Delete")} onClick={onDelete}>
            <IconTrash size={22} />
          </button>
        )}
      </fieldset>
    </div>
  );
}
