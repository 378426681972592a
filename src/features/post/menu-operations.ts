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
import { isOwnPost, type MenuOperation, type PostOnShow } from "./post-on-show";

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

/** What the menu of a post offers, in its order. */
export function menuOf(shown: PostOnShow): MenuOperation[] {
  const type = shown.post.staticMetadata?.contents[shown.albumPage]?.contentType;
  const isPicture = type === "PICTURE" || type === "IMAGE_TEXT";
  const operations = (isOwnPost(shown.post) ? own : ofOthers)[isPicture ? "picture" : "video"];
  return operations.filter(({ appliesTo }) => appliesTo?.(shown) ?? true);
}
