import { type Links, LinkType } from "../links";
import type { Content } from "../posts/post";
import { box } from "../session/session";
import { mediaQualitySetting } from "../settings/media-quality";
import { clientMetadata } from "./app-metadata";
import { carriedLink, type MediaKind } from "./bandwidth";
import type { MediaQualities } from "./client-metadata";

interface Place {
  /** Where the server may name another quality for it. */
  name: keyof MediaQualities;
  kind: MediaKind;
  standard: LinkType;
  best?: LinkType;
}

/**
 * The address of a media item that suits a place in the app: the user's setting decides, and under "Standard" the
 * server's wish and the connection. Where that link is missing, any other serves; null where there is none.
 */
const selector =
  ({ name, kind, standard, best = "high" }: Place) =>
  (links: Links | null | undefined): string | null => {
    if (!links) return null;
    const setting = box().get(mediaQualitySetting);
    const wished = LinkType.rules.read(clientMetadata.value.urlSelector?.[name]?.mobile ?? null);
    const chosen =
      setting === 2
        ? carriedLink(kind, wished ?? standard, links)
        : links[setting === 1 ? "low" : setting === 3 ? best : "medium"];
    return (
      chosen ?? carriedLink(kind, "medium", links) ?? links.medium ?? links.high ?? links.original ?? null
    );
  };

export const selectFeedThumbnailUrl = selector({
  name: "singleThumbnail",
  kind: "singleImage",
  standard: "medium",
});
export const selectFeedImageUrl = selector({ name: "singleImage", kind: "singleImage", standard: "high" });
export const selectFeedVideoUrl = selector({ name: "singleVideo", kind: "video", standard: "high" });
export const selectBigTileVideoUrl = selector({ name: "bigTileVideo", kind: "video", standard: "medium" });
export const selectBigTileImageUrl = selector({
  name: "bigTileImage",
  kind: "gridImage",
  standard: "medium",
});
export const selectSmallTileImageUrl = selector({
  name: "smallTile",
  kind: "gridImage",
  standard: "low",
  best: "medium",
});

/** Where the media of a post's page or of a story lie: a video with its still, or a picture alone. */
export function addressesOf({ contentType, links, thumbnail }: Content): {
  video: string | null;
  picture: string | null;
} {
  return contentType === "VIDEO"
    ? { video: selectFeedVideoUrl(links), picture: selectFeedThumbnailUrl(thumbnail?.links) }
    : { video: null, picture: selectFeedImageUrl(links) };
}
