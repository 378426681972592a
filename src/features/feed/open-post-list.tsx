import { openWhenLoaded } from "~/ui/dialogs/with-loading";
import type { FeedScreenProps } from "./feed-screen";

/** Opens a list of posts on the one at `index`, to swipe on from there. */
export const openPostList = (list: FeedScreenProps) =>
  openWhenLoaded(async () => {
    const { FeedScreen } = await import("./feed-screen");
    return <FeedScreen {...list} />;
  });
