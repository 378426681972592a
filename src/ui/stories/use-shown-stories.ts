import { useMemo, useSyncExternalStore } from "react";
import { listenToAll } from "~/core/notifier";
import { relationChanged, relations } from "~/data/people/relations";
import { stories, storyChanged } from "~/data/stories/stories";
import type { StoryMetadata } from "~/data/stories/story";

function isThere(story: StoryMetadata): boolean {
  const page = story.staticStoryMetadata?.page;
  return !stories.isDeleted(story) && !(page && relations.of(page).isBlocked);
}

/** Those of them that haven't been deleted since they were loaded, and whose pages the user hasn't blocked. */
export const shownStories = (loaded: readonly StoryMetadata[]): readonly StoryMetadata[] =>
  loaded.filter(isThere);

const listen = listenToAll(storyChanged, relationChanged);

/** The same, as it is at every moment. */
export function useShownStories(loaded: readonly StoryMetadata[]): readonly StoryMetadata[] {
  const count = useSyncExternalStore(listen, () => shownStories(loaded).length);
  return useMemo(() => (count < loaded.length ? shownStories(loaded) : loaded), [loaded, count]);
}
