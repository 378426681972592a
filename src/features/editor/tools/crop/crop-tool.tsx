import { useState } from "react";
import type { Part } from "~/media/composition";
import { withEdits } from "~/media/draft-item";
import { layersOver } from "~/media/item-layers";
import { middleSquare } from "~/media/parts";
import { CropView } from "~/ui/crop/crop-view";
import { useFileUrl } from "~/ui/files/use-file-url";
import { CompositionView } from "~/ui/media/composition-view";
import { useLeaveQuestion } from "~/ui/navigation/use-leave-question";
import { CreationFrame } from "../../creation-frame";
import { text } from "../../texts";
import type { ToolProps } from "../../tool";
import styles from "./crop.module.css";

/** By more than the frame's own rounding. */
const isMoved = (from: Part, to: Part): boolean =>
  (["x", "y", "width", "height"] as const).some((side) => Math.abs(from[side] - to[side]) > 0.01);

/** Chooses the part of a picture that stays. What lies over it keeps its place. */
export function CropTool({ item, onDone }: ToolProps) {
  const { source, edits } = item;
  const url = useFileUrl(source.shown);
  const [start] = useState(() => edits.crop ?? middleSquare(source));
  const [crop, setCrop] = useState(start);
  useLeaveQuestion(() => isMoved(start, crop));
  const whole = withEdits(item, { crop: null });
  return (
    <CreationFrame
      title={text("Crop")}
      done={{ name: text("Done"), onClick: () => onDone(withEdits(item, { crop })) }}
    >
      <div className={styles.stage}>
        {url && (
          <CropView url={url} start={start} onCropped={setCrop}>
            <CompositionView layers={layersOver(whole)} />
          </CropView>
        )}
      </div>
    </CreationFrame>
  );
}
