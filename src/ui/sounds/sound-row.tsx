import type { ReactNode } from "react";
import type { Sound } from "~/data/music/music";
import type { SeenIn } from "~/data/posts/seen-in";
import type { PostOrder } from "~/data/posts/subject-posts";
import { useNotifier } from "../hooks/use-notifier";
import { useSeen } from "../lists/use-seen";
import { go } from "../navigation/screens";
import { PostStrip } from "../posts/post-strip";
import { PreviewButton } from "./preview-button";
import { SaveSoundButton } from "./save-sound-button";
import { SoundNames } from "./sound-cover";
import type { SoundPreview } from "./sound-preview";
import styles from "./sounds.module.css";

interface SoundRowProps {
  sound: Sound;
  preview: SoundPreview;
  /** What the list is, for the sound's page. */
  seenIn: SeenIn;
  /** The posts that the page shows first. */
  opensOn?: PostOrder;
  onSeen?: () => void;
  /** Stands before the button that saves it. */
  children?: ReactNode;
}

/** One sound: it can be heard and saved there and then, and leads to the posts that use it. */
export function SoundRow({ sound, preview, seenIn, opensOn, onSeen, children }: SoundRowProps) {
  const musicId = sound.musicId ?? "";
  const isCurrent = useNotifier(preview.state).id === musicId;
  const hasPosts = sound.posts.length > 0;
  return (
    <div
      ref={useSeen<HTMLDivElement>(onSeen)}
      className={styles.row}
      data-current={isCurrent || undefined}
      data-small={!hasPosts || undefined}
    >
      <PreviewButton sound={sound} preview={preview} size={hasPosts ? 104 : 64} />
      <button type="button" onClick={() => void go("sound", { musicId, seenIn, opensOn })}>
        <SoundNames name={sound.musicName} artist={sound.artistName && `@${sound.artistName}`} />
        {hasPosts && <PostStrip posts={sound.posts} />}
      </button>
      <span>
        {children}
        <SaveSoundButton sound={sound} />
      </span>
    </div>
  );
}
