import type { ReactNode } from "react";
import type { Content } from "~/data/posts/post";
import { ImageView, type ImageViewProps } from "../image/image-view";
import { RemoteImage } from "../image/remote-image";
import styles from "./media-frame.module.css";

interface MediaFrameProps extends Pick<ImageViewProps, "isSilent" | "onLoad" | "onFailed"> {
  content: Content;
  /** The picture, or the still of a video; null where there is none. */
  picture: string | null;
  /** Nothing may be cut off. */
  isWhole?: boolean;
  /** What plays over the still. */
  children?: ReactNode;
}

/** Its width by its height. */
export function shapeOf({ thumbnail, displayWidth, displayHeight }: Content): number {
  const width = thumbnail?.displayWidth ?? displayWidth ?? 1;
  const height = thumbnail?.displayHeight ?? displayHeight ?? 1;
  return width / height;
}

/** About as tall as the screen of a phone. Of a long screenshot too much would be cut off. */
const isTall = (content: Content): boolean => shapeOf(content) <= 0.6 && shapeOf(content) >= 0.4;

/** A picture or video over the whole screen. What it leaves empty shows a dark, blurred copy. */
export const MediaFrame = ({
  content,
  picture,
  isWhole = false,
  children,
  isSilent = children !== undefined,
  ...tell
}: MediaFrameProps) => (
  <div className={styles.frame}>
    <div className={styles.shape} data-tall={!isWhole && isTall(content)}>
      {picture && <ImageView url={picture} loading="eager" isSilent={isSilent} {...tell} />}
      {picture && (
        <div className={styles.backdrop}>
          <RemoteImage url={picture} fit="cover" loading="eager" />
        </div>
      )}
      {children && <div className={styles.over}>{children}</div>}
    </div>
  </div>
);
