import IconShare3 from "@tabler/icons-react/icons/IconShare3";
import { ApiUrl } from "~/core/api-url";
import { environmentName } from "~/core/enumerations";
import { showToast } from "~/core/toast";
import { text } from "~/core/translations";
import { addToTrackingDB } from "~/data/tracking";
import type { MenuOperation, PostOnShow } from "../post-on-show";
import { reportAction } from "../report-action";

async function shareLink({ post, place }: PostOnShow): Promise<void> {
  reportAction("share_post");
  addToTrackingDB({
    action: "SHARE",
    env: environmentName(place.env),
    envObject: place.env === "SIMILAR" ? place.envObject : null,
    object: post.postId,
    type: "FEED",
  });
  const link = `${ApiUrl.base}/p/${encodeURIComponent(post.postId)}`;
  if (navigator.share) {
    // The user may turn away from the sheet.
    await navigator.share({ title: text("share link"), text: link }).catch(() => {});
  } else {
    await navigator.clipboard.writeText(link);
    showToast(text("Link copied"));
  }
}

export const share: MenuOperation = {
  title: () => text("Share"),
  icon: IconShare3,
  run: (shown) => void shareLink(shown),
};
