import { addressesOf } from "~/data/client/media-address";
import type { StoryMetadata } from "~/data/stories/story";

/** Where the file of a story lies: a video with its still, or a picture alone. */
export function mediaOf(story: StoryMetadata | undefined): ReturnType<typeof addressesOf> {
  const content = story?.staticStoryMetadata?.contents[0];
  return content ? addressesOf(content) : { video: null, picture: null };
}
