import IconShare3 from "@tabler/icons-react/icons/IconShare3";
import { site } from "~/core/server-address";
import { showToast } from "~/core/toast";
import { track } from "~/data/reports/tracking";
import type { PostOnShow, PostOperation } from "../post-on-show";
import { reportAction } from "../report-action";
import { text } from "../texts";

async function shareLink({ post: { postId }, seenIn: { list, about } }: PostOnShow): Promise<void> {
  reportAction("share_post");
  const seenIn = { list, about: list === "SIMILAR" ? about : null };
  track({ action: "SHARE", seenIn, object: postId, type: "FEED" });
  const link = site`p/${postId}`;
  if (navigator.share) {
    // The user may turn away from the sheet.
    await navigator.share({ title: text("Share link"), text: link }).catch(() => {});
  } else {
    await navigator.clipboard.writeText(link);
    showToast(text("Link copied"));
  }
}

export const share: PostOperation = {
  name: () => text("Share"),
  icon: IconShare3,
  run: (shown) => void shareLink(shown),
};
