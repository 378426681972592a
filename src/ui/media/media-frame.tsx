import type { ReactNode } from "react";
import type { Content } from "~/data/posts/post";
import { ImageView } from "../image/image-view";
import styles from "./media-frame.module.css";

interface MediaFrameProps {
  content: Content;
  /** The picture, or the still of a video; null where there is none. */
  picture: string | null;
  /** What plays over the still. */
  children?: ReactNode;
}

/** Nearly as tall as the screen of a phone. */
function isTall({ thumbnail, displayWidth, displayHeight }: Content): boolean {
  const width = thumbnail?.displayWidth ?? displayWidth ?? 1;
  const height = thumbnail?.displayHeight ?? displayHeight ?? 1;
  return width / height <= 0.6;
}

/** A picture or video over the whole screen. What it leaves empty shows a dark, blurred copy. */
export const MediaFrame = ({ content, picture, children }: MediaFrameProps) => (
  <div className={styles.frame}>
    <div className={styles.shape} data-tall={isTall(content)}>
      {picture && <ImageView url={picture} loading="eager" isSilent={children !== undefined} />}
      {picture && (
        <div className={styles.backdrop}>
          <ImageView url={picture} fit="cover" loading="eager" isSilent />
        </div>
      )}
      {children && <div className={styles.over}>{children}</div>}
    </div>
  </div>
);
