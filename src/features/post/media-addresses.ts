import { selectFeedImageUrl, selectFeedThumbnailUrl, selectFeedVideoUrl } from "~/data/media-address";
import type { Content } from "~/data/models/post";

/** Where the media of an album page lie: a video with its still, or a picture alone. */
export function addressesOf({ contentType, links, thumbnail }: Content): {
  video: string | null;
  picture: string | null;
} {
  return contentType === "VIDEO"
    ? { video: selectFeedVideoUrl(links), picture: selectFeedThumbnailUrl(thumbnail?.links) }
    : { video: null, picture: selectFeedImageUrl(links) };
}
