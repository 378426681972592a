import IconBadgeHd from "@tabler/icons-react/icons/IconBadgeHd";
import { selectVideoQuality } from "~/ui/dialogs/select-video-quality";
import type { MenuOperation } from "../post-on-show";

export const mediaQuality: MenuOperation = {
  title: () => "Media Quality",
  icon: IconBadgeHd,
  run: () => void selectVideoQuality(),
};
