import { useState } from "react";
import styles from "./avatars.module.css";
import { TextAvatar } from "./text-avatar";

const retries = 3;

interface AvatarWidgetProps {
  url: string;
  size?: number;
  isSquare?: boolean;
}

/** A page's picture; a grey disc until it has come, and where it doesn't. */
export function AvatarWidget({ url, size = 25, isSquare = false }: AvatarWidgetProps) {
  const [attempt, setAttempt] = useState({ url, count: 0 });
  const count = attempt.url === url ? attempt.count : 0;
  const retry = () => setTimeout(() => setAttempt({ url, count: count + 1 }), 100);
  return (
    <span
      className={styles.picture}
      style={{ width: 2 * size, height: 2 * size, borderRadius: isSquare ? 10 : size }}
    >
      {count <= retries && <img key={`${url} ${count}`} src={url} alt="" onError={retry} draggable={false} />}
    </span>
  );
}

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
