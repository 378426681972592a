import type { Place } from "~/data/api/post-repository";
import type { ContentMetadata } from "~/data/models/post";
import { openWhenLoaded } from "~/ui/dialogs/with-loading";

/** Opens what people say about a post, which the user saw in the given list. */
export const openComments = (post: ContentMetadata, place: Place) =>
  openWhenLoaded(async () => {
    const { CommentsScreen } = await import("./comments-screen");
    return <CommentsScreen contentMetaData={post} place={place} />;
  });
