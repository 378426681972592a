import IconShare3 from "@tabler/icons-react/icons/IconShare3";
import { site } from "~/core/server-address";
import { track } from "~/data/reports/tracking";
import { shareLink } from "~/ui/sheets/share-link";
import type { PostOnShow, PostOperation } from "../post-on-show";
import { reportAction } from "../report-action";
import { text } from "../texts";

async function sharePost({ post: { postId }, seenIn: { list, about } }: PostOnShow): Promise<void> {
  reportAction("share_post");
  const seenIn = { list, about: list === "SIMILAR" ? about : null };
  track({ action: "SHARE", seenIn, object: postId, type: "FEED" });
  await shareLink(site`p/${postId}`);
}

export const share: PostOperation = {
  name: () => text("Share"),
  icon: IconShare3,
  run: (shown) => void sharePost(shown),
};
