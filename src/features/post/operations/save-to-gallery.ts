import IconDownload from "@tabler/icons-react/icons/IconDownload";
import { Notifier } from "~/core/notifier";
import { showToast } from "~/core/toast";
import { text } from "~/core/translations";
import { currentScreen, sendAnalyticsEvent } from "~/data/analytics";
import { slideShow } from "~/data/slide-show";
import { download, saveFile } from "~/platform/download";
import { withProgress } from "~/ui/dialogs/with-progress";
import type { MenuOperation, PostOnShow } from "../post-on-show";

async function saveMedia({ post, albumPage }: PostOnShow): Promise<void> {
  const content = post.staticMetadata?.contents[albumPage];
  const address = content?.links.high;
  if (!address) return showToast(text("Download canceled"), { place: "top" });
  const percent = new Notifier(0);
  const cancelled = new AbortController();
  const release = slideShow.hold();
  const work = download(address, {
    onProgress: (share) => percent.set(share),
    signal: cancelled.signal,
  });
  const file = await withProgress(work, {
    percent,
    message: "Downloading...",
    cancel: () => cancelled.abort(),
  });
  release();
  if (!file) return showToast(text("Download canceled"), { place: "top" });
  saveFile(file, `tavlo-${Date.now()}.${content.contentType === "VIDEO" ? "mp4" : "jpeg"}`);
  sendAnalyticsEvent(currentScreen, "save_media");
  showToast(text("saved in gallery successfully"));
}

export const saveToGallery: MenuOperation = {
  title: () => text("Save to Gallery"),
  icon: IconDownload,
  appliesTo: ({ post, state }) => post.staticMetadata?.preventSave === false && state.isPublic,
  run: (shown) => void saveMedia(shown),
};
