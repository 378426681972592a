import { PagedList } from "~/core/paged-list";
import { firstOrder } from "~/data/client/first-order";
import { music, type Sound } from "~/data/music/music";
import { track } from "~/data/reports/tracking";
import { useOwn } from "~/ui/hooks/use-notifier";
import { Screen } from "~/ui/navigation/screen";
import { PostStripRows } from "~/ui/posts/post-strip";
import { SoundList } from "./sound-list";
import { text } from "./texts";

const kinds = {
  trending: { title: () => text("Trending music"), seenIn: "TRENDING_MUSIC", tab: "trendingMusic" },
  newest: { title: () => text("Newest music"), seenIn: "NEW_MUSIC", tab: "newMusic" },
} as const;
type Kind = keyof typeof kinds;

export const TrendingMusicScreen = () => <SoundListScreen kind="trending" />;
export const NewestMusicScreen = () => <SoundListScreen kind="newest" />;

function SoundListScreen({ kind }: { kind: Kind }) {
  const { title, seenIn, tab } = kinds[kind];
  const list = useOwn(() => new PagedList<Sound>(music[kind]()));
  const reportPreview = ({ musicId }: Sound) =>
    track({ action: "MUSIC_PREVIEW", seenIn: { list: "FAB" }, object: musicId ?? "", type: seenIn });
  return (
    <Screen title={title()}>
      <SoundList
        list={list}
        name={seenIn}
        opensOn={firstOrder(tab)}
        onSeen={reportPreview}
        placeholder={<PostStripRows />}
      />
    </Screen>
  );
}
