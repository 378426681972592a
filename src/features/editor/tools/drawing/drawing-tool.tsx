import { useState } from "react";
import { Drawing } from "~/features/editor/drawing/drawing";
import { DrawingEditor } from "~/features/editor/drawing/drawing-editor";
import { movedStroke, type Stroke } from "~/features/editor/drawing/stroke";
import { CompositionView } from "~/ui/media/composition-view";
import { useLeaveQuestion } from "~/ui/navigation/use-leave-question";
import {
  between,
  canvasOf,
  type ItemCanvas,
  overlayOf,
  withDrawn,
  withoutOverlay,
} from "../../canvas/item-canvas";
import { CreationFrame } from "../../creation-frame";
import { ItemFrame, ItemPreview } from "../../item-preview";
import { text } from "../../texts";
import type { ToolProps } from "../../tool";
import { useFinish } from "../../use-finish";

const id = "drawing";

interface Kept {
  canvas: ItemCanvas;
  strokes: readonly Stroke[];
}

/** Strokes and shapes over a picture. */
export function DrawingTool({ item, over, onDone }: ToolProps) {
  const [canvas] = useState(() => canvasOf(item));
  const [kept] = useState(() => {
    const kept = overlayOf(item, id)?.state as Kept | undefined;
    return kept?.strokes.map((stroke) => movedStroke(stroke, between(kept.canvas, canvas))) ?? [];
  });
  const [drawing] = useState(() => new Drawing(kept));

  const isChanged = () => {
    const { done } = drawing.strokes.value;
    return done.length !== kept.length || done.some((stroke, index) => stroke !== kept[index]);
  };
  const finish = async () => {
    if (!isChanged()) return;
    const strokes = drawing.strokes.value.done;
    if (strokes.length === 0) return withoutOverlay(item, id);
    const state: Kept = { canvas, strokes };
    return withDrawn(item, { tool: id, state }, (context) => drawing.paint(context));
  };
  useLeaveQuestion(isChanged);
  const done = useFinish(finish, onDone);
  return (
    <CreationFrame title={text("Draw")} done={done}>
      <DrawingEditor
        drawing={drawing}
        canvas={canvas}
        over={
          over && (
            <ItemFrame ratio={canvas.width / canvas.height}>
              <CompositionView layers={over} />
            </ItemFrame>
          )
        }
      >
        <ItemPreview item={withoutOverlay(item, id)} isLooping />
      </DrawingEditor>
    </CreationFrame>
  );
}
