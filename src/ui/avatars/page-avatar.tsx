import { RemoteImage } from "../image/remote-image";
import styles from "./avatars.module.css";
import { avatarStyle, TextAvatar } from "./text-avatar";

/** A page's picture; a grey disc until it has come, and where it doesn't. */
export const AvatarPicture = ({ url, radius }: { url: string; radius?: number }) => (
  <span className={styles.picture} style={avatarStyle(radius) || undefined}>
    <RemoteImage url={url} fit="cover" />
  </span>
);

interface PageAvatarProps {
  name: string | null;
  picture: string | null | undefined;
  /** The place in a list colours the letter. */
  index?: number;
  radius?: number;
}

/** A page's picture where it has one, else the first letter of its name. */
export const PageAvatar = ({ name, picture, index = 0, radius }: PageAvatarProps) =>
  picture ? (
    <AvatarPicture url={picture} radius={radius} />
  ) : (
    <TextAvatar text={name} index={index} radius={radius} />
  );
