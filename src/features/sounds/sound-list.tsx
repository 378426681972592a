import IconPlus from "@tabler/icons-react/icons/IconPlus";
import { type ReactNode, useEffect } from "react";
import type { PagedList } from "~/core/paged-list";
import type { Sound } from "~/data/music/music";
import type { ListName } from "~/data/posts/seen-in";
import type { PostOrder } from "~/data/posts/subject-posts";
import { IconButton } from "~/ui/buttons/icon-button";
import { useNotifier } from "~/ui/hooks/use-notifier";
import { RowList } from "~/ui/lists/list-view";
import { SoundRow } from "~/ui/sounds/sound-row";
import { useSoundPreview } from "~/ui/sounds/use-sound-preview";
import { MiniPlayer } from "./mini-player";
import { postWithSound } from "./post-with-sound";
import { text } from "./texts";

interface SoundListProps {
  list: PagedList<Sound>;
  /** What the list is, for the sounds' own pages. */
  name: ListName;
  opensOn?: PostOrder;
  onSeen?: (sound: Sound) => void;
  /** Each can begin a post there and then. */
  beginsPosts?: boolean;
  placeholder?: ReactNode;
  empty?: ReactNode;
}

/** Sounds to listen to, one after the other. Each leads to the posts that use it. */
export function SoundList({ list, name, opensOn, onSeen, beginsPosts, ...stand }: SoundListProps) {
  const { round } = useNotifier(list.state);
  const beside = ({ musicId }: Sound, step: number) => {
    const { items } = list.state.value;
    const place = items.findIndex((sound) => sound.musicId === musicId);
    return place < 0 ? undefined : items[place + step];
  };
  const preview = useSoundPreview((sound) => beside(sound, 1));
  // A list that begins anew begins in silence.
  useEffect(() => {
    if (round) preview.close();
  }, [preview, round]);
  const beginPost = (sound: Sound) => {
    preview.pause();
    void postWithSound(sound);
  };

  return (
    <>
      <RowList
        list={list}
        {...stand}
        row={(sound) => (
          <SoundRow
            sound={sound}
            preview={preview}
            seenIn={{ list: name }}
            opensOn={opensOn}
            onSeen={onSeen && (() => onSeen(sound))}
          >
            {beginsPosts && (
              <IconButton name={text("New post")} onClick={() => beginPost(sound)}>
                <IconPlus size={24} />
              </IconButton>
            )}
          </SoundRow>
        )}
      />
      <MiniPlayer preview={preview} beside={beside} />
    </>
  );
}
