import { useState } from "react";
import type { Part } from "~/media/composition";
import { filterLayers, overlayLayers } from "~/media/item-layers";
import { CropView } from "~/ui/crop/crop-view";
import { LayerView } from "~/ui/media/layer-view";
import { useFileUrl } from "~/ui/use-file-url";
import { CreationFrame } from "../../creation-frame";
import { text } from "../../texts";
import type { ToolProps } from "../../tool";
import { useLeaveQuestion } from "../../use-leave-question";
import styles from "./crop.module.css";

/** In the middle of the picture, a little smaller than its shorter side. */
function square(width: number, height: number): Part {
  const side = 0.9 * Math.min(width, height);
  const [across, down] = [side / width, side / height];
  return { x: (1 - across) / 2, y: (1 - down) / 2, width: across, height: down };
}

/** By more than the frame's own rounding. */
const isMoved = (from: Part, to: Part): boolean =>
  (["x", "y", "width", "height"] as const).some((side) => Math.abs(from[side] - to[side]) > 0.01);

/** Chooses the part of a picture that stays. What lies over it keeps its place. */
export function CropTool({ item, onDone }: ToolProps) {
  const { source, edits } = item;
  const { width, height } = source;
  const url = useFileUrl(source.file);
  const [start] = useState(() => edits.crop ?? square(width, height));
  const [crop, setCrop] = useState(start);
  useLeaveQuestion(() => isMoved(start, crop));
  const whole = { ...item, edits: { ...edits, crop: null } };
  return (
    <CreationFrame
      title={text("Crop")}
      done={{ name: text("Done"), onClick: () => onDone({ ...item, edits: { ...edits, crop } }) }}
    >
      <div className={styles.stage}>
        {url && (
          <CropView
            url={url}
            start={start}
            onCropped={({ left, top, right, bottom }) =>
              setCrop({
                x: left / width,
                y: top / height,
                width: (right - left) / width,
                height: (bottom - top) / height,
              })
            }
          >
            {[...filterLayers(whole), ...overlayLayers(whole, false)].map((layer, index) => (
              <LayerView key={index} layer={layer} />
            ))}
          </CropView>
        )}
      </div>
    </CreationFrame>
  );
}
