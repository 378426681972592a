import { type CSSProperties, type ReactNode, type RefObject, useRef, useState } from "react";
import type { DraftItem } from "~/media/draft-item";
import { filterLayers, overlayLayers } from "~/media/item-layers";
import { keptSpan } from "~/media/kept-seconds";
import { partWithin, whole } from "~/media/parts";
import { FilePicture } from "~/ui/files/file-picture";
import { LayerView, placeStyle } from "~/ui/media/layer-view";
import styles from "./item-preview.module.css";
import { ItemVideo } from "./item-video";

interface ItemPreviewProps {
  item: DraftItem;
  /** Shows the cover of a video, which doesn't play. Others show it until they play. */
  isStill?: boolean;
  /** Plays a video again and again, without its sound, for those who put things on it. */
  isLooping?: boolean;
  /** For a tool that finds seconds of the video by itself. A change of what stays doesn't lead back to its start then. */
  video?: RefObject<HTMLVideoElement | null>;
  /** Lies over the item, and is as large. */
  children?: ReactNode;
}

/** An item as it will come out, as large as the room around it allows. */
export function ItemPreview({ item, isStill = false, isLooping = false, video, children }: ItemPreviewProps) {
  const { source, edits } = item;
  const frame = edits.crop ?? whole;
  const ratio = (source.width * frame.width) / (source.height * frame.height);
  const own = useRef<HTMLVideoElement>(null);
  const media = video ?? own;
  const [isAtRest, setIsAtRest] = useState(true);
  const showsCover = isStill || (isAtRest && !isLooping && !video);
  const cover = showsCover && edits.cover instanceof Blob ? edits.cover : null;
  const place = placeStyle(partWithin(whole, frame));
  const layers = [
    // The user's own picture comes without what lies on the video.
    ...(cover ? [] : [...filterLayers(item), ...overlayLayers(item, false)]),
    ...(showsCover ? overlayLayers(item, true) : []),
  ];

  return (
    <div className={styles.room}>
      <div className={styles.frame} style={{ "--ratio": ratio } as CSSProperties}>
        {source.kind === "picture" ? (
          <FilePicture file={source.shown} className={styles.layer} decoding="async" style={place} />
        ) : (
          <ItemVideo
            item={item}
            isStill={isStill}
            isLooping={isLooping}
            isDriven={video !== undefined}
            element={media}
            style={place}
            isAtRest={isAtRest}
            onRest={setIsAtRest}
          />
        )}
        {cover && <FilePicture file={cover} className={styles.layer} decoding="async" />}
        {layers.map((layer, index) => (
          <LayerView
            key={index}
            layer={layer}
            media={source.kind === "video" ? media : undefined}
            start={keptSpan(item)[0]}
          />
        ))}
        {children}
      </div>
    </div>
  );
}
