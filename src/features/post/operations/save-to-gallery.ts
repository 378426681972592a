import IconDownload from "@tabler/icons-react/icons/IconDownload";
import { Notifier } from "~/core/notifier";
import { showToast } from "~/core/toast";
import { currentScreen, sendAnalyticsEvent } from "~/data/reports/analytics";
import { slideShow } from "~/data/settings/slide-show";
import { download } from "~/platform/download";
import { withProgress } from "~/ui/dialogs/with-progress";
import { keepInGallery } from "~/ui/files/keep-in-gallery";
import type { PostOnShow, PostOperation } from "../post-on-show";
import { text } from "../texts";

async function saveMedia({ post, albumPage }: PostOnShow): Promise<void> {
  const content = post.staticMetadata?.contents[albumPage];
  const address = content?.links.high;
  if (!address) return showToast(text("Download cancelled"));
  const percent = new Notifier(0);
  const cancelled = new AbortController();
  const release = slideShow.hold();
  const work = download(address, {
    onProgress: (share) => percent.set(share),
    signal: cancelled.signal,
  });
  const file = await withProgress(work, {
    percent,
    message: text("Downloading…"),
    cancel: () => cancelled.abort(),
  });
  release();
  if (!file) return showToast(text("Download cancelled"));
  const isSaved = await keepInGallery(file, content.contentType === "VIDEO" ? "mp4" : "jpeg");
  if (isSaved) sendAnalyticsEvent(currentScreen, "save_media");
}

export const saveToGallery: PostOperation = {
  name: () => text("Save to gallery"),
  icon: IconDownload,
  appliesTo: ({ post, state }) => post.staticMetadata?.preventSave === false && state.isPublic,
  run: (shown) => void saveMedia(shown),
};
