import IconPlus from "@tabler/icons-react/icons/IconPlus";
import { type ReactNode, useEffect } from "react";
import type { PagedList } from "~/core/paged-list";
import { type Sound, soundUrl } from "~/data/music/music";
import type { ListName } from "~/data/posts/seen-in";
import type { PostOrder } from "~/data/posts/subject-posts";
import { IconButton } from "~/ui/buttons/icon-button";
import { useNotifier } from "~/ui/hooks/use-notifier";
import { RowList } from "~/ui/lists/list-view";
import { songOf } from "~/ui/sounds/sound-preview";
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
  const { round, items } = useNotifier(list.state);
  const preview = useSoundPreview((id) => {
    const { items } = list.state.value;
    const place = items.findIndex(({ musicId }) => musicId === id);
    const next = place < 0 ? undefined : items[place + 1];
    return next && soundUrl(next) ? songOf(next) : undefined;
  });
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
              <IconButton name={text("Post with this song")} onClick={() => beginPost(sound)}>
                <IconPlus size={24} />
              </IconButton>
            )}
          </SoundRow>
        )}
      />
      <MiniPlayer preview={preview} sounds={items} />
    </>
  );
}
