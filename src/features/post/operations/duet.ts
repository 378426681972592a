import IconColumns2 from "@tabler/icons-react/icons/IconColumns2";
import { showToast } from "~/core/toast";
import { whenLoaded, withLoading } from "~/ui/dialogs/with-loading";
import { go } from "~/ui/navigation/screens";
import { isOwnPost, type PostOnShow, type PostOperation } from "../post-on-show";
import { reportAction } from "../report-action";
import { text } from "../texts";
import { downloadShown } from "./download-shown";
import { saveToGallery } from "./save-to-gallery";

async function openDuet(shown: PostOnShow): Promise<void> {
  const file = await downloadShown(shown);
  const code = file && (await whenLoaded(import("~/media/take-in")));
  if (!code) return;
  const taken = await withLoading(code.takeIn(new File([file], "video.mp4", { type: file.type })));
  if (taken.ok) await go("duet", { other: taken.media });
  else showToast(text("This video can’t be used for a duet."));
}

/** Records a video beside the post's own. */
export const duet: PostOperation = {
  name: () => text("Duet"),
  icon: IconColumns2,
  // It shows others' posts to everybody, as a saved copy may.
  appliesTo: (shown) => isOwnPost(shown.post) || saveToGallery.appliesTo!(shown),
  run(shown) {
    reportAction("duet");
    const first = shown.post.staticMetadata?.contents[0]?.contentType;
    if (first === "VIDEO") void openDuet(shown);
    else showToast(text("Only a video can be answered with a duet."));
  },
};
