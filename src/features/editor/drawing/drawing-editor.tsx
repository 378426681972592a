import type { TablerIcon } from "@tabler/icons-react";
import IconArrowBackUp from "@tabler/icons-react/icons/IconArrowBackUp";
import IconArrowForwardUp from "@tabler/icons-react/icons/IconArrowForwardUp";
import IconArrowsDiagonal from "@tabler/icons-react/icons/IconArrowsDiagonal";
import IconArrowUpRight from "@tabler/icons-react/icons/IconArrowUpRight";
import IconCircle from "@tabler/icons-react/icons/IconCircle";
import IconCircleFilled from "@tabler/icons-react/icons/IconCircleFilled";
import IconEraser from "@tabler/icons-react/icons/IconEraser";
import IconLine from "@tabler/icons-react/icons/IconLine";
import IconPencil from "@tabler/icons-react/icons/IconPencil";
import IconRectangle from "@tabler/icons-react/icons/IconRectangle";
import IconRectangleFilled from "@tabler/icons-react/icons/IconRectangleFilled";
import { type ReactNode, useEffect, useRef, useState } from "react";
import type { Size } from "~/media/sizes";
import { useNotifier } from "~/ui/hooks/use-notifier";
import { ColorRow } from "../style-controls/color-row";
import { SizeSlider } from "../style-controls/size-slider";
import { text } from "../texts";
import type { Drawing } from "./drawing";
import styles from "./drawing.module.css";
import { DrawingBoard } from "./drawing-board";
import type { Brush, Shape } from "./stroke";

const shapes: readonly { kind: Shape; name: () => string; Icon: TablerIcon }[] = [
  { kind: "line", name: () => text("Line"), Icon: IconLine },
  { kind: "arrow", name: () => text("Arrow"), Icon: IconArrowUpRight },
  { kind: "doubleArrow", name: () => text("Double arrow"), Icon: IconArrowsDiagonal },
  { kind: "rectangle", name: () => text("Rectangle"), Icon: IconRectangle },
  { kind: "oval", name: () => text("Oval"), Icon: IconCircle },
  { kind: "filledRectangle", name: () => text("Filled rectangle"), Icon: IconRectangleFilled },
  { kind: "filledOval", name: () => text("Filled oval"), Icon: IconCircleFilled },
];

interface DrawingEditorProps {
  drawing: Drawing;
  /** In its own units. It lies in the middle of the room, as large as it fits. */
  canvas: Size;
  /** What is drawn on, laid out in the same way. */
  children: ReactNode;
  /** What the drawing lies under. */
  over?: ReactNode;
}

/** Draws over a picture, with every brush at hand. While a pen is down, the picture is free of buttons. */
export function DrawingEditor({ drawing, canvas, children, over }: DrawingEditorProps) {
  const room = useRef<HTMLDivElement>(null);
  const backdrop = useRef<HTMLDivElement>(null);
  const front = useRef<HTMLDivElement>(null);
  const paper = useRef<HTMLCanvasElement>(null);
  const { width, height } = canvas;
  useEffect(() => {
    const around = [backdrop.current!, front.current!];
    return new DrawingBoard(room.current!, around, paper.current!, drawing, { width, height }).listen();
  }, [drawing, width, height]);
  const isBusy = useNotifier(drawing.isBusy);
  const { color, width: thickness } = useNotifier(drawing.brush);
  return (
    <div className={styles.editor} data-busy={isBusy || undefined}>
      <div className={styles.stage}>
        <div ref={room} className={styles.room}>
          <div ref={backdrop} className={styles.backdrop}>
            {children}
          </div>
          <canvas ref={paper} />
          <div ref={front} className={styles.front}>
            {over}
          </div>
        </div>
        <div className={styles.bar}>
          <SizeSlider
            label={text("Size")}
            min={2}
            max={25}
            value={thickness}
            onChange={(width) => drawing.choose({ width })}
          />
        </div>
      </div>
      <div className={`${styles.tools} ${styles.bar}`}>
        <ColorRow label={text("Color")} selected={color} onSelect={(color) => drawing.choose({ color })} />
        <Brushes drawing={drawing} />
      </div>
    </div>
  );
}

function Brushes({ drawing }: { drawing: Drawing }) {
  const { kind } = useNotifier(drawing.brush);
  const { done, undone } = useNotifier(drawing.strokes);
  const [showsShapes, setShowsShapes] = useState(false);
  const shape = shapes.find((shape) => shape.kind === kind);
  const ShapeIcon = (shape ?? shapes[0]!).Icon;
  const choose = (kind: Brush["kind"]) => {
    drawing.choose({ kind });
    setShowsShapes(false);
  };
  return (
    <>
      {showsShapes && (
        <fieldset className={styles.shapes} aria-label={text("Shapes")}>
          {shapes.map(({ kind: own, name, Icon }) => (
            <BrushButton key={own} name={name()} isOn={own === kind} onClick={() => choose(own)}>
              <Icon />
            </BrushButton>
          ))}
        </fieldset>
      )}
      <div className={styles.brushes}>
        <BrushButton name={text("Draw")} isOn={kind === "pen"} onClick={() => choose("pen")}>
          <IconPencil />
        </BrushButton>
        <BrushButton name={text("Erase")} isOn={kind === "eraser"} onClick={() => choose("eraser")}>
          <IconEraser />
        </BrushButton>
        <BrushButton
          name={text("Shapes")}
          isOn={shape !== undefined}
          onClick={() => setShowsShapes(!showsShapes)}
        >
          <ShapeIcon />
        </BrushButton>
        <BrushButton name={text("Undo")} isOff={done.length === 0} onClick={() => drawing.undo()}>
          <IconArrowBackUp />
        </BrushButton>
        <BrushButton name={text("Redo")} isOff={undone.length === 0} onClick={() => drawing.redo()}>
          <IconArrowForwardUp />
        </BrushButton>
      </div>
    </>
  );
}

const BrushButton = (props: {
  name: string;
  isOn?: boolean;
  isOff?: boolean;
  onClick: () => void;
  children: ReactNode;
}) => (
  <button
    type="button"
    aria-label={props.name}
    aria-pressed={props.isOn}
    disabled={props.isOff}
    onClick={props.onClick}
  >
    {props.children}
  </button>
);
