import { selectSmallTileImageUrl } from "../client/media-address";
import type { StoryMetadata } from "./story";

/** The picture of a story, or the still of its video, for a small tile. */
export function storyPicture({ staticStoryMetadata }: StoryMetadata): string | null {
  const [content] = staticStoryMetadata?.contents ?? [];
  const isVideo = staticStoryMetadata?.contentType === "VIDEO" || content?.contentType === "VIDEO";
  return selectSmallTileImageUrl(isVideo ? content?.thumbnail?.links : content?.links);
}
