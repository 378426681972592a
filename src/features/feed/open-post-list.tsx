import { openWhenLoaded } from "~/ui/dialogs/with-loading";
import type { PostListSource } from "./create-post-list";

/** Opens a list of posts on the one at `index`, to swipe on from there. */
export const openPostList = (list: PostListSource & { index?: number }) =>
  openWhenLoaded(async () => {
    const { FeedScreen } = await import("./feed-screen");
    return <FeedScreen {...list} />;
  });
