import IconChevronLeft from "@tabler/icons-react/icons/IconChevronLeft";
import IconMicrophone from "@tabler/icons-react/icons/IconMicrophone";
import IconMusic from "@tabler/icons-react/icons/IconMusic";
import IconMusicOff from "@tabler/icons-react/icons/IconMusicOff";
import { useEffect, useEffectEvent, useState } from "react";
import { clockTime } from "~/core/clock-time";
import { PagedList } from "~/core/paged-list";
import { withPageSize } from "~/core/server-address";
import { showToast } from "~/core/toast";
import type { SoundPage } from "~/data/music/music";
import { loadPosts, postKey } from "~/data/posts/load-posts";
import type { Post } from "~/data/posts/post";
import type { SeenIn } from "~/data/posts/seen-in";
import { search } from "~/data/search/search";
import { onPaused } from "~/platform/life-cycle";
import { useNotifier, useOwn } from "~/ui/hooks/use-notifier";
import { Finding } from "~/ui/lists/finding";
import { FailureNotice, Notice } from "~/ui/loading/notice";
import { PlaceholderGrid } from "~/ui/loading/skeleton";
import { sayMicrophoneIsNeeded } from "~/ui/media/microphone-needed";
import { useIsInView } from "~/ui/navigation/navigation";
import { SearchBar } from "~/ui/navigation/search-bar";
import { PostListView } from "~/ui/posts/post-list-view";
import { SoundRow } from "~/ui/sounds/sound-row";
import { useSoundPreview } from "~/ui/sounds/use-sound-preview";
import { type Heard, Hearing } from "./hearing";
import { MicrophoneButton } from "./microphone-button";
import styles from "./search.module.css";
import { SearchField } from "./search-field";
import { text } from "./texts";
import { trackFound } from "./track-found";

/** Finds posts by their music: by its name, or by listening to it. `isShown` is false while another tab is. */
export function MusicSearch({ isShown }: { isShown: boolean }) {
  const named = useOwn(() => new Finding(search.music, "Music Search by name", "music"));
  const [typed, setTyped] = useState("");
  const [hearing, setHearing] = useState(() => new Hearing());
  // A recording that comes to nothing, for whatever reason, leads back to the song that was heard before.
  const [song, setSong] = useState<Heard | null>(null);
  const now = useNotifier(hearing.state);
  const heard = now.is === "silent" && song ? song : now;
  const isInView = useIsInView() && isShown;

  // Nothing is heard any more once the screen is left, in whatever way, or something else is looked for.
  useEffect(() => () => hearing.close(), [hearing]);
  const cancel = () => {
    // The microphone may just be opening.
    if (now.is === "silent" || now.is === "listening") hearing.close();
  };
  const leave = useEffectEvent(cancel);
  useEffect(() => onPaused(() => leave()), []);
  useEffect(() => {
    if (!isInView) leave();
  }, [isInView]);

  const find = (name: string) => {
    setSong(null);
    hearing.close();
    void named.find(name);
  };
  // A name that was typed before a change of tab is looked for after it. What was heard stays unless there is one.
  const catchUp = useEffectEvent(() => {
    const name = typed.trim();
    if (heard.is === "silent") named.keepUpWith(name);
    else if (name && name !== named.state.value.sought) find(name);
  });
  useEffect(() => {
    if (isShown) catchUp();
  }, [isShown]);

  const listen = async () => {
    const next = new Hearing();
    if (heard.is === "found") setSong(heard);
    setHearing(next);
    if (!(await next.start())) sayMicrophoneIsNeeded();
  };
  const stopListening = () => {
    if (hearing.finish()) return;
    cancel();
    showToast(text("Hold the button for at least 5 seconds while the music plays."));
  };
  return (
    <div className={styles.found}>
      <SearchBar>
        {heard.is === "listening" && (
          <div className={styles.clock}>
            <span role="timer">{clockTime(heard.seconds)}</span>
            <span>
              <IconChevronLeft size={20} />
              {text("Slide to cancel")}
            </span>
          </div>
        )}
        <SearchField kind="music" typed={typed} onTyped={setTyped} onSearch={find} />
        <MicrophoneButton
          isListening={heard.is === "listening"}
          onPress={() => void listen()}
          onRelease={stopListening}
          onCancel={cancel}
        />
      </SearchBar>
      {heard.is === "silent" ? (
        <Named finding={named} />
      ) : (
        <WhatWasHeard heard={heard} onRetry={() => hearing.retry()} />
      )}
    </div>
  );
}

function Named({ finding }: { finding: Finding<string, Post> }) {
  const { sought, list } = useNotifier(finding.state);
  if (!list) {
    return (
      <Notice
        Icon={IconMusic}
        message={text("Type the name of a song, or hold the microphone while it plays.")}
      />
    );
  }
  return <Posts key={finding.state.deliveries} list={list} about={sought} />;
}

function WhatWasHeard({ heard, onRetry }: { heard: Heard; onRetry: () => void }) {
  if (heard.is === "found") return <FoundSound page={heard.page} />;
  if (heard.is === "searching") return <PlaceholderGrid />;
  if (heard.is === "failed") return <FailureNotice failure={heard.failure} onRetry={onRetry} />;
  if (heard.is === "unknown") {
    return (
      <Notice
        Icon={IconMusicOff}
        message={text("We don’t know this song. Move closer to the music and try again.")}
      />
    );
  }
  return (
    <div className={styles.listening} role="status">
      <span>
        <IconMicrophone size={44} />
      </span>
      <p>{text("Listening to the music…")}</p>
    </div>
  );
}

/** The song that was heard, and the posts that use it. */
function FoundSound({ page }: { page: SoundPage }) {
  const load = (url: string) => loadPosts(withPageSize(url));
  const list = useOwn(() => new PagedList<Post>({ start: page, load, keyOf: postKey }));
  const preview = useSoundPreview();
  const seenIn: SeenIn = { list: "SEARCH_MUSIC" };
  const header = page.sound && <SoundRow sound={page.sound} preview={preview} seenIn={seenIn} />;
  return <Posts list={list} header={header} />;
}

interface PostsProps {
  list: PagedList<Post>;
  about?: string | null;
  header?: React.ReactNode;
}

const Posts = ({ list, about = "", header }: PostsProps) => (
  <PostListView
    list={list}
    header={header}
    seenIn={{ list: "SEARCH_MUSIC", about }}
    empty={text("Nothing was found.")}
    onSeen={(object) => trackFound("POST_PREVIEW", object, about ?? "")}
  />
);
