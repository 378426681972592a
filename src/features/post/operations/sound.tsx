import IconMusic from "@tabler/icons-react/icons/IconMusic";
import { text } from "~/core/translations";
import { ComingSoon } from "~/ui/coming-soon";
import { RemoteImage } from "~/ui/image/remote-image";
import { openScreen } from "~/ui/navigation";
import type { PostOnShow, SideOperation } from "../post-on-show";
import styles from "../side-column.module.css";

const sounds = ({ post }: PostOnShow) => post.staticMetadata?.musics?.content ?? [];
/** Each page of an album has its own, or none. */
const soundOnShow = (shown: PostOnShow) => sounds(shown)[shown.albumPage];

function Disc(shown: PostOnShow) {
  const sound = soundOnShow(shown);
  const cover = sound?.links.musicThumbnail;
  return (
    <span className={styles.disc} data-turning={Boolean(sound?.musicId) && shown.isWatched}>
      {cover ? <RemoteImage url={cover} fit="cover" /> : <IconMusic size={20} />}
    </span>
  );
}

export const sound: SideOperation = {
  name: "Music",
  Icon: Disc,
  appliesTo: (shown) => sounds(shown).length > 0,
  run(shown) {
    if (soundOnShow(shown)?.musicId) openScreen(<ComingSoon title={text("Music")} />);
  },
};
