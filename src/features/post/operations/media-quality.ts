import IconBadgeHd from "@tabler/icons-react/icons/IconBadgeHd";
import { text } from "~/core/translations";
import { selectVideoQuality } from "~/ui/dialogs/select-video-quality";
import type { MenuOperation } from "../post-on-show";

export const mediaQuality: MenuOperation = {
  title: () => text("Media Quality"),
  icon: IconBadgeHd,
  guide: { hint: "mediaQuality", text: "Choose the quality you want" },
  run: () => void selectVideoQuality(),
};
