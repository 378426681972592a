import IconDownload from "@tabler/icons-react/icons/IconDownload";
import { currentScreen, sendAnalyticsEvent } from "~/data/reports/analytics";
import { keepInGallery } from "~/ui/files/keep-in-gallery";
import type { PostOnShow, PostOperation } from "../post-on-show";
import { text } from "../texts";
import { downloadShown } from "./download-shown";

async function saveMedia(shown: PostOnShow): Promise<void> {
  const file = await downloadShown(shown);
  if (!file) return;
  const content = shown.post.staticMetadata!.contents[shown.albumPage]!;
  const isSaved = await keepInGallery(file, content.contentType === "VIDEO" ? "mp4" : "jpeg");
  if (isSaved) sendAnalyticsEvent(currentScreen, "save_media");
}

export const saveToGallery: PostOperation = {
  name: () => text("Save to gallery"),
  icon: IconDownload,
  appliesTo: ({ post, state }) => post.staticMetadata?.preventSave === false && state.isPublic,
  run: (shown) => void saveMedia(shown),
};
