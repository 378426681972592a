import { RemoteImage } from "../image/remote-image";
import styles from "./avatars.module.css";
import { type AvatarShape, avatarStyle, TextAvatar } from "./text-avatar";

/** A page's picture; a grey disc until it has come, and where it doesn't. */
export const AvatarPicture = ({ url, ...shape }: AvatarShape & { url: string }) => (
  <span className={styles.picture} style={avatarStyle(shape)}>
    <RemoteImage url={url} fit="cover" />
  </span>
);

interface PageAvatarProps extends AvatarShape {
  name: string | null;
  picture: string | null | undefined;
  /** The place in a list colours the letter. */
  index?: number;
}

/** A page's picture where it has one, else the first letter of its name. */
export const PageAvatar = ({ name, picture, index = 0, ...shape }: PageAvatarProps) =>
  picture ? <AvatarPicture url={picture} {...shape} /> : <TextAvatar text={name} index={index} {...shape} />;
