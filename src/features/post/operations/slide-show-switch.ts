import IconSlideshow from "@tabler/icons-react/icons/IconSlideshow";
import { text } from "~/core/translations";
import { slideShow } from "~/data/slide-show";
import type { MenuOperation } from "../post-on-show";

export const slideShowSwitch: MenuOperation = {
  title: () => text(slideShow.isOn ? "Disable Slide Show" : "Enable Slide Show"),
  icon: IconSlideshow,
  run: () => slideShow.toggle(),
};
