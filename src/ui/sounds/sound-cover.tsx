import IconPlayerPauseFilled from "@tabler/icons-react/icons/IconPlayerPauseFilled";
import IconPlayerPlayFilled from "@tabler/icons-react/icons/IconPlayerPlayFilled";
import { RemoteImage } from "../image/remote-image";
import { Spinner } from "../loading/spinner";
import styles from "./sounds.module.css";

interface SoundCoverProps {
  url: string | null;
  size: number;
  /** What a tap on it would change. */
  is: "loading" | "playing" | "paused";
}

/** The picture of a sound, with a mark that tells whether it plays. */
export const SoundCover = ({ url, size, is }: SoundCoverProps) => (
  <span className={styles.cover} style={{ width: size }}>
    {url && <RemoteImage url={url} fit="cover" />}
    <span>
      {is === "loading" && <Spinner size={24} />}
      {is === "playing" && <IconPlayerPauseFilled size={22} />}
      {is === "paused" && <IconPlayerPlayFilled size={22} />}
    </span>
  </span>
);

/** What a sound is called, and by whom it is. */
export const SoundNames = ({ name, artist }: { name: string | null; artist: string | null }) => (
  <span className={styles.names}>
    <b dir="auto">{name}</b>
    {artist && <span dir="auto">{artist}</span>}
  </span>
);
