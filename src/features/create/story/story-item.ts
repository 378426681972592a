import { applied, type Matrix, scaleOf } from "~/features/editor/canvas/matrix";
import type { Part } from "~/media/composition";
import type { DraftItem } from "~/media/draft-item";
import { keptSpan } from "~/media/kept-seconds";
import { whole } from "~/media/parts";
import type { Size } from "~/media/sizes";
import { stillOf } from "~/media/stills";
import { fittedSize } from "~/ui/image/zoom-geometry";
import { backdropOf } from "./backdrop";

/** What a story lies in. */
export const storyFrame: Size = { width: 812, height: 1440 };

/** A picture that nearly has the shape of the frame fills it: nobody sees that, but everyone would see a thin edge. */
const nearly = 0.02;

/** In the middle of the frame, as large as it is seen whole. */
function fittedBox(picture: Size): Part {
  const fitted = fittedSize(picture, storyFrame);
  const [width, height] = [fitted.width / storyFrame.width, fitted.height / storyFrame.height];
  if (Math.min(width, height) > 1 - nearly) return whole;
  return { x: (1 - width) / 2, y: (1 - height) / 2, width, height };
}

/** A photo or video in the frame of a story, over a blurred copy of itself. */
export async function storyItem(item: DraftItem): Promise<DraftItem> {
  const { source } = item;
  const picture =
    source.kind === "picture"
      ? source.shown
      : await stillOf(source.file, keptSpan(item)[0], storyFrame.width);
  const backdrop = { file: await backdropOf(picture, storyFrame), kind: "picture", fit: "fill" } as const;
  return { ...item, stage: { ...storyFrame, box: fittedBox(source), under: [backdrop], sounds: [] } };
}

/** The item moved, sized and turned in its frame, as `MovableItem` does so on a canvas of the same shape. */
export function movedOnStage(item: DraftItem, canvas: Size, place: Matrix): DraftItem {
  const stage = item.stage!;
  const middle = applied(place, { x: canvas.width / 2, y: canvas.height / 2 });
  const width = stage.box.width * scaleOf(place);
  const height = stage.box.height * scaleOf(place);
  const box = {
    x: middle.x / canvas.width - width / 2,
    y: middle.y / canvas.height - height / 2,
    width,
    height,
  };
  return { ...item, stage: { ...stage, box, angle: Math.atan2(place[1], place[0]) } };
}
