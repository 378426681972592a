import IconDownload from "@tabler/icons-react/icons/IconDownload";
import { showToast } from "~/core/toast";
import { currentScreen, sendAnalyticsEvent } from "~/data/reports/analytics";
import { saveToGallery as keep } from "~/ui/files/keep-in-gallery";
import type { PostOnShow, PostOperation } from "../post-on-show";
import { text } from "../texts";

async function saveMedia({ post, albumPage }: PostOnShow): Promise<void> {
  const content = post.staticMetadata?.contents[albumPage];
  const address = content?.links.high;
  if (!address) return showToast(text("It couldn’t be downloaded. Please try again."));
  const isSaved = await keep(address, content.contentType === "VIDEO" ? "mp4" : "jpeg");
  if (isSaved) sendAnalyticsEvent(currentScreen, "save_media");
}

export const saveToGallery: PostOperation = {
  name: () => text("Save to gallery"),
  icon: IconDownload,
  appliesTo: ({ post, state }) => post.staticMetadata?.preventSave === false && state.isPublic,
  run: (shown) => void saveMedia(shown),
};
