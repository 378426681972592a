import { RemoteImage } from "../image/remote-image";
import styles from "./avatars.module.css";
import { TextAvatar } from "./text-avatar";

interface AvatarWidgetProps {
  url: string;
  size?: number;
  isSquare?: boolean;
}

/** A page's picture; a grey disc until it has come, and where it doesn't. */
export const AvatarWidget = ({ url, size = 25, isSquare = false }: AvatarWidgetProps) => (
  <span
    className={styles.picture}
    style={{ width: 2 * size, height: 2 * size, borderRadius: isSquare ? 10 : size }}
  >
    <RemoteImage url={url} fit="cover" />
  </span>
);

/** A page's picture where it has one, else the first letter of its name. */
export const PageAvatar = (props: {
  name: string | null;
  picture: string | null | undefined;
  size?: number;
  index?: number;
  isSquare?: boolean;
}) => {
  const { name, picture, index = 0, ...look } = props;
  return picture ? (
    <AvatarWidget url={picture} {...look} />
  ) : (
    <TextAvatar text={name} index={index} {...look} />
  );
};
