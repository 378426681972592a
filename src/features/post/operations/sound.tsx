import IconMusic from "@tabler/icons-react/icons/IconMusic";
import { useContext } from "react";
import { RemoteImage } from "~/ui/image/remote-image";
import { go } from "~/ui/navigation/screens";
import { text } from "../first-texts";
import { IsWatched, type PostOnShow, type PostOperation } from "../post-on-show";
import styles from "../side-column.module.css";

const sounds = ({ post }: PostOnShow) => post.staticMetadata?.musics?.content ?? [];
/** Each page of an album has its own, or none. */
const soundOnShow = (shown: PostOnShow) => sounds(shown)[shown.albumPage];

function Disc(shown: PostOnShow) {
  const isWatched = useContext(IsWatched);
  const sound = soundOnShow(shown);
  const cover = sound?.links.musicThumbnail;
  return (
    <span className={styles.disc} data-turning={Boolean(sound?.musicId) && isWatched}>
      {cover ? <RemoteImage url={cover} fit="cover" /> : <IconMusic size={20} />}
    </span>
  );
}

export const sound: PostOperation = {
  name: () => text("Music"),
  icon: IconMusic,
  ColumnIcon: Disc,
  appliesTo: (shown) => sounds(shown).length > 0,
  run(shown) {
    const musicId = soundOnShow(shown)?.musicId;
    if (musicId) void go("sound", { musicId, seenIn: shown.seenIn, postId: shown.post.postId });
  },
};
