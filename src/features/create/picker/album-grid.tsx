import type { TablerIcon } from "@tabler/icons-react";
import { useRef } from "react";
import { localDigits } from "~/core/translations";
import type { SourceMedia } from "~/media/source-media";
import { useHint } from "~/ui/hints/use-hint";
import { useNotifier } from "~/ui/hooks/use-notifier";
import { PercentRing } from "~/ui/loading/percent-ring";
import { album } from "./album";
import styles from "./picker.module.css";
import { Thumbnail } from "./thumbnail";

/** A way to pictures or videos that aren't in the album yet. */
export interface Door {
  name: string;
  Icon: TablerIcon;
  onClick: () => void;
  /** Explains it to whoever comes the first time. */
  hint?: string;
}

interface AlbumGridProps {
  doors: readonly Door[];
  /** In the order in which they were tapped. */
  chosen: readonly SourceMedia[];
  onTap: (media: SourceMedia) => void;
  /** Shows these alone. */
  kind?: SourceMedia["kind"];
}

/** The album's pictures and videos, to be chosen in order. */
export function AlbumGrid({ doors, chosen, onTap, kind }: AlbumGridProps) {
  const media = useNotifier(album.media);
  const arriving = useNotifier(album.arriving);
  const isShown = (one: SourceMedia) => !kind || one.kind === kind;
  const room = useRef<HTMLDivElement>(null);
  useHint(doors.some(({ hint }) => hint) ? "gallery" : undefined, () =>
    doors.flatMap(({ name, hint }, index) =>
      hint ? { target: room.current!.children[index]!, title: name, text: hint } : [],
    ),
  );
  if (arriving.length === 0 && !media.some(isShown)) {
    return (
      <div ref={room} className={styles.empty}>
        {doors.map(({ name, Icon, onClick }) => (
          <button key={name} type="button" onClick={onClick}>
            <Icon size={40} stroke={1.5} />
            {name}
          </button>
        ))}
      </div>
    );
  }
  return (
    <div ref={room} className={styles.album}>
      {doors.map(({ name, Icon, onClick }) => (
        <button key={name} type="button" className={styles.action} onClick={onClick}>
          <Icon size={28} />
          {name}
        </button>
      ))}
      {arriving.map(({ file, progress }, index) => (
        <div key={`${file.name} ${index}`} className={styles.arriving}>
          <PercentRing value={progress} size={40} lineWidth={4} track="rgb(255 255 255 / 20%)" />
        </div>
      ))}
      {media.map((one, index) => {
        if (!isShown(one)) return null;
        const place = chosen.indexOf(one);
        return (
          <button
            key={media.length - index}
            type="button"
            className={styles.tile}
            aria-pressed={place >= 0}
            aria-label={one.file.name}
            onClick={() => onTap(one)}
          >
            <Thumbnail media={one} />
            <span className={styles.place}>{place >= 0 && localDigits(place + 1)}</span>
          </button>
        );
      })}
    </div>
  );
}
