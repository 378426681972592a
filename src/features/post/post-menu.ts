import { showActionSheet } from "~/ui/sheets/action-sheet";
import { deletePost } from "./operations/delete-post";
import { duet } from "./operations/duet";
import { mainPost } from "./operations/main-post";
import { mediaQuality } from "./operations/media-quality";
import { originalLink } from "./operations/original-link";
import { privacy } from "./operations/privacy";
import { report } from "./operations/report";
import { save } from "./operations/save";
import { saveToGallery } from "./operations/save-to-gallery";
import { share } from "./operations/share";
import { slideShowSwitch } from "./operations/slide-show-switch";
import { isOwnPost, type PostOnShow } from "./post-on-show";

const always = [slideShowSwitch, mediaQuality];
const atTheEnd = [saveToGallery, mainPost];

const ofOthers = {
  picture: [report, save, share, originalLink, ...always, ...atTheEnd],
  video: [report, save, share, ...always, duet, originalLink, ...atTheEnd],
};
const own = {
  picture: [save, mediaQuality, originalLink, deletePost, share, slideShowSwitch, ...atTheEnd, privacy],
  video: [save, share, deletePost, duet, mediaQuality, originalLink, slideShowSwitch, ...atTheEnd, privacy],
};

/** Opens the menu of a post. */
export function openMenu(shown: PostOnShow): void {
  const type = shown.post.staticMetadata?.contents[shown.albumPage]?.contentType;
  const isPicture = type === "PICTURE" || type === "IMAGE_TEXT";
  const operations = (isOwnPost(shown.post) ? own : ofOthers)[isPicture ? "picture" : "video"];
  showActionSheet(
    operations
      .filter(({ appliesTo }) => appliesTo?.(shown) ?? true)
      .map(({ name, icon, guide, run }) => ({
        title: name(shown),
        icon,
        guide: guide?.(),
        onClick: () => run(shown),
      })),
  );
}
