import IconColumns2 from "@tabler/icons-react/icons/IconColumns2";
import { whyMissing } from "~/core/missing-code";
import { showFailure, showToast } from "~/core/toast";
import { whenLoaded, withLoading } from "~/ui/dialogs/with-loading";
import { fetchFile } from "~/ui/files/fetch-file";
import { go } from "~/ui/navigation/screens";
import { isOwnPost, type PostOnShow, type PostOperation } from "../post-on-show";
import { reportAction } from "../report-action";
import { text } from "../texts";
import { saveToGallery } from "./save-to-gallery";

async function openDuet({ post, albumPage }: PostOnShow): Promise<void> {
  const address = post.staticMetadata?.contents[albumPage]?.links.high;
  if (!address) return showToast(text("It couldn’t be downloaded. Please try again."));
  const file = await fetchFile(address);
  const code = file && (await whenLoaded(import("~/media/take-in")));
  if (!code) return;
  const taken = await withLoading(code.takeIn(new File([file], "video.mp4", { type: file.type })));
  const { page, mainPage, repost } = post.staticMetadata!;
  const author = ((repost && mainPage) || page)?.pageId ?? null;
  if (taken.ok) await go("duet", { other: taken.media, author });
  else if (taken.reason === "offline") showFailure(await whyMissing());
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
