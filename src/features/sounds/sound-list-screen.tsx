import { useEffect } from "react";
import { PagedList } from "~/core/paged-list";
import { firstOrder } from "~/data/client/first-order";
import { music, type Sound } from "~/data/music/music";
import { track } from "~/data/reports/tracking";
import { useNotifier, useOwn } from "~/ui/hooks/use-notifier";
import { RowList } from "~/ui/lists/list-view";
import { Screen } from "~/ui/navigation/screen";
import { PostStripRows } from "~/ui/posts/post-strip";
import { songOf } from "~/ui/sounds/sound-preview";
import { SoundRow } from "~/ui/sounds/sound-row";
import { useSoundPreview } from "~/ui/sounds/use-sound-preview";
import { MiniPlayer } from "./mini-player";
import { text } from "./texts";

const kinds = {
  trending: { title: () => text("Trending music"), seenIn: "TRENDING_MUSIC", tab: "trendingMusic" },
  newest: { title: () => text("Newest music"), seenIn: "NEW_MUSIC", tab: "newMusic" },
} as const;
type Kind = keyof typeof kinds;

export const TrendingMusicScreen = () => <SoundListScreen kind="trending" />;
export const NewestMusicScreen = () => <SoundListScreen kind="newest" />;

/** Sounds to listen to. Each leads to the posts that use it. */
function SoundListScreen({ kind }: { kind: Kind }) {
  const { title, seenIn, tab } = kinds[kind];
  const list = useOwn(() => new PagedList<Sound>(music[kind]()));
  const { round, items } = useNotifier(list.state);
  const preview = useSoundPreview((id) => {
    const { items } = list.state.value;
    const place = items.findIndex(({ musicId }) => musicId === id);
    const next = place < 0 ? undefined : items[place + 1];
    return next && songOf(next);
  });
  // A list that begins anew begins in silence.
  useEffect(() => {
    if (round) preview.close();
  }, [preview, round]);

  return (
    <Screen title={title()}>
      <RowList
        list={list}
        placeholder={<PostStripRows />}
        row={(sound) => (
          <SoundRow
            sound={sound}
            preview={preview}
            seenIn={{ list: seenIn }}
            opensOn={firstOrder(tab)}
            onSeen={() =>
              track({
                action: "MUSIC_PREVIEW",
                seenIn: { list: "FAB" },
                object: sound.musicId ?? "",
                type: seenIn,
              })
            }
          />
        )}
      />
      <MiniPlayer preview={preview} sounds={items} />
    </Screen>
  );
}
