import IconPlus from "@tabler/icons-react/icons/IconPlus";
import IconShare3 from "@tabler/icons-react/icons/IconShare3";
import { useEffect } from "react";
import { site } from "~/core/server-address";
import { music, type Sound } from "~/data/music/music";
import type { SeenIn } from "~/data/posts/seen-in";
import { SubjectPosts } from "~/data/posts/subject-posts";
import { track } from "~/data/reports/tracking";
import { FloatingButton } from "~/ui/buttons/floating-button";
import { IconButton } from "~/ui/buttons/icon-button";
import { useNotifier, useOwn } from "~/ui/hooks/use-notifier";
import { Skeleton } from "~/ui/loading/skeleton";
import { Screen } from "~/ui/navigation/screen";
import type { Screens } from "~/ui/navigation/screens";
import { SubjectTabs } from "~/ui/posts/subject-tabs";
import { shareLink } from "~/ui/sheets/share-link";
import { PreviewButton } from "~/ui/sounds/preview-button";
import { SaveSoundButton } from "~/ui/sounds/save-sound-button";
import { SeekBar } from "~/ui/sounds/seek-bar";
import { SoundNames } from "~/ui/sounds/sound-cover";
import type { SoundPreview } from "~/ui/sounds/sound-preview";
import { useSoundPreview } from "~/ui/sounds/use-sound-preview";
import { postWithSound } from "./post-with-sound";
import styles from "./sounds.module.css";
import { text } from "./texts";

/** A sound, and the posts that use it. */
export function SoundScreen({ musicId, seenIn, postId = "", opensOn = "latest" }: Screens["sound"]) {
  const posts = useOwn(
    () =>
      new SubjectPosts(
        (order) => music.load(musicId, order),
        ({ sound }) => sound,
      ),
  );
  const sound = useNotifier(posts.subject);
  const { failure } = useNotifier(posts.lists[opensOn].state);
  const preview = useSoundPreview();

  useEffect(() => {
    const origin: SeenIn = { list: seenIn.list, about: seenIn.list === "SEARCH_MUSIC" ? null : postId };
    track({ action: "MUSIC_VIEW", seenIn: origin, object: musicId, type: "FEED" });
  }, [seenIn, postId, musicId]);

  return (
    <Screen
      title={text("Music")}
      report="music_screen"
      actions={
        <IconButton name={text("Share")} onClick={() => void shareLink(site`m/${musicId}`)}>
          <IconShare3 size={24} />
        </IconButton>
      }
    >
      <SubjectTabs
        label={sound?.musicName ?? text("Music")}
        posts={posts}
        opensOn={opensOn}
        header={sound ? <Header sound={sound} preview={preview} /> : !failure && <LoadingHeader />}
        tabs={[
          { order: "latest", name: text("Recent"), seenIn: { list: "MUSIC_RECENT" } },
          { order: "week", name: text("Top this week"), seenIn: { list: "MUSIC_WEEK" } },
        ]}
        onSeen={(object, { seenIn }) => track({ action: "POST_PREVIEW", seenIn, object, type: seenIn.list })}
      />
      {sound && (
        <FloatingButton
          Icon={IconPlus}
          onClick={() => {
            preview.pause();
            void postWithSound(sound);
          }}
        >
          {text("Post with this song")}
        </FloatingButton>
      )}
    </Screen>
  );
}

const Header = ({ sound, preview }: { sound: Sound; preview: SoundPreview }) => (
  <div className={styles.header}>
    <PreviewButton sound={sound} preview={preview} size={104} />
    <div>
      <SoundNames name={sound.musicName} artist={sound.artistName && `@${sound.artistName}`} />
      <SeekBar preview={preview} id={sound.musicId} length={sound.duration ?? 0} />
    </div>
    <SaveSoundButton sound={sound} />
  </div>
);

const LoadingHeader = () => (
  <div className={styles.header}>
    <Skeleton width={104} height={104} radius={10} />
    <div>
      <Skeleton width={140} height={20} />
      <Skeleton width={90} height={14} />
    </div>
  </div>
);
