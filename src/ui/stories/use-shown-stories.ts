import { useMemo, useSyncExternalStore } from "react";
import { stories, storyChanged } from "~/data/stories/stories";
import type { StoryMetadata } from "~/data/stories/story";

const isThere = (story: StoryMetadata) => !stories.isDeleted(story);

/** Stories as they were loaded, without those that were deleted since. */
export function useShownStories(loaded: readonly StoryMetadata[]): readonly StoryMetadata[] {
  const count = useSyncExternalStore(storyChanged.listen, () => loaded.filter(isThere).length);
  return useMemo(() => (count < loaded.length ? loaded.filter(isThere) : loaded), [loaded, count]);
}
