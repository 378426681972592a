import { clockTime } from "~/core/clock-time";
import type { SourceMedia } from "~/media/source-media";
import { FilePicture } from "~/ui/files/file-picture";
import { useFileUrl } from "~/ui/files/use-file-url";
import styles from "./picker.module.css";

/** A picture or video of the album, cropped to its tile. */
export function Thumbnail({ media }: { media: SourceMedia }) {
  const url = useFileUrl(media.kind === "video" ? media.shown : null);
  if (media.kind === "picture") return <FilePicture file={media.shown} />;
  return (
    <>
      {/* Without a second to look for, iPhones load no picture until the video plays. */}
      {url && <video src={`${url}#t=0.001`} muted playsInline preload="metadata" />}
      <span className={styles.seconds}>{clockTime(media.seconds ?? 0)}</span>
    </>
  );
}
