import { ImageView } from "~/ui/image/image-view";
import styles from "./media.module.css";

/** A dark, blurred copy of a picture, which lies where the picture itself leaves the screen empty. */
export const Backdrop = ({ picture }: { picture: string }) => (
  <div className={styles.backdrop}>
    <ImageView url={picture} fit="cover" loading="eager" isSilent />
  </div>
);
