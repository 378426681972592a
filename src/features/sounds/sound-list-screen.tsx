import { useEffect } from "react";
import { PagedList } from "~/core/paged-list";
import { firstOrder } from "~/data/client/first-order";
import { music, type Sound } from "~/data/music/music";
import { track } from "~/data/reports/tracking";
import { RowList } from "~/ui/lists/list-view";
import { useSeen } from "~/ui/lists/use-seen";
import { PostStrip, PostStripRows } from "~/ui/posts/post-strip";
import { Screen } from "~/ui/screen";
import { go } from "~/ui/screens";
import { PreviewButton } from "~/ui/sounds/preview-button";
import { SaveSoundButton } from "~/ui/sounds/save-sound-button";
import { SoundNames } from "~/ui/sounds/sound-cover";
import type { SoundPreview } from "~/ui/sounds/sound-preview";
import { useSoundPreview } from "~/ui/sounds/use-sound-preview";
import { useNotifier, useOwn } from "~/ui/use-notifier";
import { MiniPlayer } from "./mini-player";
import styles from "./sounds.module.css";
import { text } from "./texts";

const kinds = {
  trending: { title: () => text("Trending music"), list: "TRENDING_MUSIC", tab: "trendingMusic" },
  newest: { title: () => text("Newest music"), list: "NEW_MUSIC", tab: "newMusic" },
} as const;
type Kind = keyof typeof kinds;

export const TrendingMusicScreen = () => <SoundListScreen kind="trending" />;
export const NewestMusicScreen = () => <SoundListScreen kind="newest" />;

/** Sounds to listen to. Each leads to the posts that use it. */
function SoundListScreen({ kind }: { kind: Kind }) {
  const list = useOwn(() => new PagedList<Sound>(music[kind]()));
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

  return (
    <Screen title={kinds[kind].title()}>
      <MiniPlayer preview={preview} beside={beside} />
      <RowList
        list={list}
        placeholder={<PostStripRows />}
        row={(sound) => <Row sound={sound} kind={kind} preview={preview} />}
      />
    </Screen>
  );
}

function Row({ sound, kind, preview }: { sound: Sound; kind: Kind; preview: SoundPreview }) {
  const { list, tab } = kinds[kind];
  const musicId = sound.musicId ?? "";
  const isCurrent = useNotifier(preview.state).sound?.musicId === musicId;
  const row = useSeen<HTMLDivElement>(() =>
    track({ action: "MUSIC_PREVIEW", seenIn: { list: "FAB" }, object: musicId, type: list }),
  );
  return (
    <div ref={row} className={styles.row} data-current={isCurrent || undefined}>
      <PreviewButton sound={sound} preview={preview} size={104} />
      <button
        type="button"
        className={styles.opener}
        onClick={() => void go("sound", { musicId, seenIn: { list }, opensOn: firstOrder(tab) })}
      >
        <SoundNames name={sound.musicName} artist={sound.artistName && `@${sound.artistName}`} />
        <PostStrip posts={sound.posts} />
      </button>
      <SaveSoundButton sound={sound} />
    </div>
  );
}
