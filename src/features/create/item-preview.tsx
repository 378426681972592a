import { type CSSProperties, type ReactNode, type RefObject, useRef } from "react";
import { layersOver } from "~/media/item-layers";
import { partWithin, whole } from "~/media/parts";
import { LayerView, placeStyle } from "~/ui/media/layer-view";
import { useFileUrl } from "~/ui/use-file-url";
import type { DraftItem } from "./draft";
import styles from "./item-preview.module.css";
import { ItemVideo } from "./item-video";
import { keptSpan } from "./kept-seconds";

interface ItemPreviewProps {
  item: DraftItem;
  /** Shows the cover of a video, which doesn't play. */
  isStill?: boolean;
  /** For a tool that finds seconds of the video by itself. A change of what stays doesn't lead back to its start then. */
  video?: RefObject<HTMLVideoElement | null>;
  /** Lies over the item, and is as large. */
  children?: ReactNode;
}

/** An item as it will come out, as large as the room around it allows. */
export function ItemPreview({ item, isStill = false, video, children }: ItemPreviewProps) {
  const { source, edits } = item;
  const frame = edits.crop ?? whole;
  const ratio = (source.width * frame.width) / (source.height * frame.height);
  const own = useRef<HTMLVideoElement>(null);
  const media = video ?? own;
  const place = placeStyle(partWithin(whole, frame));
  const cover = isStill && edits.cover instanceof Blob ? edits.cover : null;

  return (
    <div className={styles.room}>
      <div className={styles.frame} style={{ "--ratio": ratio } as CSSProperties}>
        {cover || source.kind === "picture" ? (
          <Picture file={cover ?? source.file} place={cover ? undefined : place} />
        ) : (
          <ItemVideo
            item={item}
            isStill={isStill}
            isDriven={video !== undefined}
            element={media}
            style={place}
          />
        )}
        {layersOver(item).map((layer, index) => (
          <LayerView key={index} layer={layer} media={media} start={keptSpan(item)[0]} />
        ))}
        {children}
      </div>
    </div>
  );
}

function Picture({ file, place }: { file: Blob; place?: CSSProperties }) {
  const url = useFileUrl(file);
  return url && <img className={styles.layer} src={url} alt="" draggable={false} style={place} />;
}
