import { selectFeedImageUrl, selectFeedThumbnailUrl, selectFeedVideoUrl } from "~/data/client/media-address";
import type { Content } from "~/data/posts/post";

/** Where the media of an album page lie: a video with its still, or a picture alone. */
export function addressesOf({ contentType, links, thumbnail }: Content): {
  video: string | null;
  picture: string | null;
} {
  return contentType === "VIDEO"
    ? { video: selectFeedVideoUrl(links), picture: selectFeedThumbnailUrl(thumbnail?.links) }
    : { video: null, picture: selectFeedImageUrl(links) };
}

/** Nearly as tall as the screen of a phone. */
export function isTall({ thumbnail, displayWidth, displayHeight }: Content): boolean {
  const width = thumbnail?.displayWidth ?? displayWidth ?? 1;
  const height = thumbnail?.displayHeight ?? displayHeight ?? 1;
  return width / height <= 0.6;
}

/** Has a picture loaded that may be shown soon. Resolves also where it can't be had. */
export async function loadPicture(address: string | null): Promise<void> {
  if (!address) return;
  const image = new Image();
  image.crossOrigin = "anonymous";
  image.src = address;
  await new Promise((resolve) => {
    image.onload = image.onerror = resolve;
  });
}
