import { type CSSProperties, type ReactNode, type RefObject, useRef, useState } from "react";
import type { Part } from "~/media/composition";
import { partWithin, whole } from "~/media/parts";
import { useFileUrl } from "~/ui/use-file-url";
import type { DraftItem } from "./draft";
import styles from "./item-preview.module.css";
import { ItemVideo } from "./item-video";

interface ItemPreviewProps {
  item: DraftItem;
  /** Shows the cover of a video, which doesn't play. Others show it until they play. */
  isStill?: boolean;
  /** Plays a video again and again, without its sound, for those who put things on it. */
  isLooping?: boolean;
  /** For a tool that plays and seeks the video by itself. Otherwise a tap plays it. */
  video?: RefObject<HTMLVideoElement | null>;
  /** Lies over the item, and is as large. */
  children?: ReactNode;
}

/** Where a part of the source lies in a frame that shows another part of it. */
function placeOf(part: Part, frame: Part): CSSProperties {
  const { x, y, width, height } = partWithin(part, frame);
  const percent = (share: number) => `${share * 100}%`;
  return { left: percent(x), top: percent(y), width: percent(width), height: percent(height) };
}

/** An item as it will come out, as large as the room around it allows. */
export function ItemPreview({ item, isStill = false, isLooping = false, video, children }: ItemPreviewProps) {
  const { source, edits } = item;
  const frame = edits.crop ?? whole;
  const ratio = (source.width * frame.width) / (source.height * frame.height);
  const own = useRef<HTMLVideoElement>(null);
  const [second, setSecond] = useState(0);
  const [isAtRest, setIsAtRest] = useState(true);
  const showsCover = isStill || (isAtRest && !isLooping && !video);
  const cover = showsCover && edits.cover instanceof Blob ? edits.cover : null;
  const shownNow = edits.filters.filter(
    ({ shownIn }) => !shownIn || (shownIn[0] <= second && second < shownIn[1]),
  );

  const overlays = edits.overlays.filter(({ isOnCover }) => showsCover || !isOnCover);

  return (
    <div className={styles.room}>
      <div className={styles.frame} style={{ "--ratio": ratio } as CSSProperties}>
        {source.kind === "picture" ? (
          <Picture file={source.file} place={placeOf(whole, frame)} />
        ) : (
          <ItemVideo
            item={item}
            isStill={isStill}
            isLooping={isLooping}
            isDriven={video !== undefined}
            element={video ?? own}
            style={placeOf(whole, frame)}
            onSecond={edits.filters.some(({ shownIn }) => shownIn) ? setSecond : undefined}
            isAtRest={isAtRest}
            onRest={setIsAtRest}
          />
        )}
        {cover && <Picture file={cover} />}
        {shownNow.map(({ name, file }, index) => (
          <Picture key={`${name} ${index}`} file={file} />
        ))}
        {overlays.map(({ picture, crop }, index) => (
          <Picture
            key={`overlay ${index}`}
            file={picture}
            place={crop === undefined ? undefined : placeOf(crop ?? whole, frame)}
          />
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
