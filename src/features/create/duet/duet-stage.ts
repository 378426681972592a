import type { Part } from "~/media/composition";
import type { Stage } from "~/media/draft-item";
import { whole } from "~/media/parts";
import type { Size } from "~/media/sizes";
import type { SourceMedia } from "~/media/source-media";
import { fittedSize } from "~/ui/image/zoom-geometry";

/** Where the user is seen: beside the other video, above it, or in one of its corners. */
export type DuetLayout = "beside" | "above" | "topCorner" | "bottomCorner";

const frameWidth = 720;
const upright: Size = { width: frameWidth, height: 1280 };

interface Places {
  readonly frame: Size;
  readonly own: Part;
  readonly other: Part;
}

/** The user's picture in a corner of the other video, upright whatever shape that has. */
function inCorner(frame: Size, isBelow: boolean): Places {
  const height = frame.width / frame.height < 0.8 ? 1 / 3 : 1 / 2;
  const width = (height * frame.height * upright.width) / upright.height / frame.width;
  const gap = Math.min(frame.width, frame.height) / 36;
  const [x, y] = [gap / frame.width, gap / frame.height];
  const corner = isBelow ? { x: 1 - width - x, y: 1 - height - y } : { x, y };
  return { frame, own: { ...corner, width, height }, other: whole };
}

const places: Record<DuetLayout, (other: Size) => Places> = {
  beside: ({ width, height }) => ({
    frame: { width: frameWidth, height: ((frameWidth / 2) * height) / width },
    own: { x: 0, y: 0, width: 0.5, height: 1 },
    other: { x: 0.5, y: 0, width: 0.5, height: 1 },
  }),
  above(other) {
    const half = { width: upright.width, height: upright.height / 2 };
    const fitted = fittedSize(other, half);
    const [width, height] = [fitted.width / upright.width, fitted.height / upright.height];
    return {
      frame: upright,
      own: { x: 0, y: 0, width: 1, height: 0.5 },
      other: { x: (1 - width) / 2, y: 0.5 + (0.5 - height) / 2, width, height },
    };
  },
  topCorner: (other) => inCorner(other, false),
  bottomCorner: (other) => inCorner(other, true),
};

/** Side by side two landscape pictures would be tiny. */
export const layoutsFor = ({ width, height }: Size): readonly DuetLayout[] =>
  (Object.keys(places) as DuetLayout[]).filter((layout) => layout !== "beside" || width <= height);

/** What the user's recording lies in: the other video from one of its seconds on, which is heard instead of the user. */
export function duetStage(layout: DuetLayout, other: SourceMedia, from = 0): Stage {
  const { file, hasSound } = other;
  const { frame, own, other: box } = places[layout](other);
  return {
    ...frame,
    box: own,
    under: [{ file, kind: "video", fit: "fill", box, from }],
    sounds: hasSound ? [{ file, from }] : [],
    volume: hasSound ? 0 : 1,
  };
}
