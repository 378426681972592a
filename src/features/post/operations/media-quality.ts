import IconBadgeHd from "@tabler/icons-react/icons/IconBadgeHd";
import { chooseMediaQuality } from "~/ui/dialogs/media-quality-dialog";
import type { PostOperation } from "../post-on-show";
import { text } from "../texts";

export const mediaQuality: PostOperation = {
  name: () => text("Photo and video quality"),
  icon: IconBadgeHd,
  guide: () => ({ hint: "mediaQuality", text: text("Choose the quality you want") }),
  run: () => void chooseMediaQuality(),
};
