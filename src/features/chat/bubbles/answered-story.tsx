import IconRefresh from "@tabler/icons-react/icons/IconRefresh";
import { loadOnce } from "~/core/loading";
import { stories } from "~/data/stories/stories";
import { storyPicture } from "~/data/stories/story-picture";
import { useNotifier } from "~/ui/hooks/use-notifier";
import { RemoteImage } from "~/ui/image/remote-image";
import { Spinner } from "~/ui/loading/spinner";
import { go } from "~/ui/navigation/screens";
import { useShownStories } from "~/ui/stories/use-shown-stories";
import { text } from "../texts";
import styles from "./bubbles.module.css";

/** Messages come into view again and again, and several may answer the same story. */
const loadingOf = loadOnce((storyId: string) => stories.load(storyId));

/** The story that a message answers. */
export const AnsweredStory = ({ storyId }: { storyId: string }) => (
  <>
    <small className={styles.note}>{text("Reply to a story")}</small>
    <Story storyId={storyId} />
  </>
);

/** It keeps its size, so that what stands below doesn't move. */
function Story({ storyId }: { storyId: string }) {
  const loading = loadingOf(storyId);
  const { value: story, failure } = useNotifier(loading.state);
  const isHidden = useShownStories(story ? [story] : []).length === 0;
  if (failure?.status === 404 || (story && isHidden)) {
    return <span className={styles.story}>{text("This is no longer available.")}</span>;
  }
  if (failure) {
    return (
      <button
        type="button"
        className={styles.story}
        aria-label={text("Try again")}
        onClick={() => void loading.refresh()}
      >
        <IconRefresh size={28} />
      </button>
    );
  }
  if (!story) {
    return (
      <span className={styles.story}>
        <Spinner size={28} />
      </span>
    );
  }
  return (
    <button
      type="button"
      className={styles.story}
      aria-label={text("Open the story")}
      onClick={() => void go("stories", { groups: [[story]], index: 0 })}
    >
      <RemoteImage url={storyPicture(story) ?? ""} fit="cover" />
    </button>
  );
}
