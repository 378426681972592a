import { type CSSProperties, type ReactNode, type RefObject, useRef, useState } from "react";
import type { Part } from "~/media/composition";
import { useFileUrl } from "~/ui/use-file-url";
import type { DraftItem } from "./draft";
import styles from "./item-preview.module.css";
import { ItemVideo } from "./item-video";

interface ItemPreviewProps {
  item: DraftItem;
  /** Shows the cover of a video, which doesn't play. */
  isStill?: boolean;
  /** For a tool that plays and seeks the video by itself. Otherwise a tap plays it. */
  video?: RefObject<HTMLVideoElement | null>;
  /** Lies over the item, and is as large. */
  children?: ReactNode;
}

const whole: Part = { x: 0, y: 0, width: 1, height: 1 };

/** Where a part of the source lies in a frame that shows another part of it. */
const placeOf = (part: Part, frame: Part): CSSProperties => ({
  left: `${((part.x - frame.x) / frame.width) * 100}%`,
  top: `${((part.y - frame.y) / frame.height) * 100}%`,
  width: `${(part.width / frame.width) * 100}%`,
  height: `${(part.height / frame.height) * 100}%`,
});

/** An item as it will come out, as large as the room around it allows. */
export function ItemPreview({ item, isStill = false, video, children }: ItemPreviewProps) {
  const { source, edits } = item;
  const frame = edits.crop ?? whole;
  const ratio = (source.width * frame.width) / (source.height * frame.height);
  const own = useRef<HTMLVideoElement>(null);
  const [second, setSecond] = useState(0);
  const cover = isStill && edits.cover instanceof Blob ? edits.cover : null;
  const shownNow = edits.filters.filter(
    ({ shownIn }) => !shownIn || (shownIn[0] <= second && second < shownIn[1]),
  );

  return (
    <div className={styles.room}>
      <div className={styles.frame} style={{ "--ratio": ratio } as CSSProperties}>
        {cover || source.kind === "picture" ? (
          <Picture file={cover ?? source.file} place={cover ? undefined : placeOf(whole, frame)} />
        ) : (
          <ItemVideo
            item={item}
            isStill={isStill}
            isDriven={video !== undefined}
            element={video ?? own}
            style={placeOf(whole, frame)}
            onSecond={edits.filters.some(({ shownIn }) => shownIn) ? setSecond : undefined}
          />
        )}
        {shownNow.map(({ name, file }, index) => (
          <Picture key={`${name} ${index}`} file={file} />
        ))}
        {edits.overlays.map(({ picture }, index) => (
          <Picture key={`overlay ${index}`} file={picture} />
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
