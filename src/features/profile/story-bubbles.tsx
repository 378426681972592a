import { storyPicture } from "~/data/stories/story-picture";
import { AvatarPicture } from "~/ui/avatars/page-avatar";
import { useNotifier } from "~/ui/hooks/use-notifier";
import { go } from "~/ui/navigation/screens";
import { useShownStories } from "~/ui/stories/use-shown-stories";
import type { Profile } from "./profile";
import styles from "./profile.module.css";
import { text } from "./texts";

/** What the page has told in the last day; a tap watches it. */
export function StoryBubbles({ profile }: { profile: Profile }) {
  const stories = useShownStories(useNotifier(profile.state).stories);
  if (stories.length === 0) return null;
  return (
    <ul className={styles.stories}>
      {stories.map((story, index) => (
        <li key={story.storyId}>
          <button
            type="button"
            aria-label={text("Story {number}", { number: index + 1 })}
            onClick={() => void go("stories", { groups: stories.map((story) => [story]), index })}
          >
            <AvatarPicture url={storyPicture(story) ?? ""} radius={33} />
          </button>
        </li>
      ))}
    </ul>
  );
}
