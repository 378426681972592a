import IconSlideshow from "@tabler/icons-react/icons/IconSlideshow";
import { slideShow } from "~/data/settings/slide-show";
import type { PostOperation } from "../post-on-show";
import { text } from "../texts";

export const slideShowSwitch: PostOperation = {
  name: () => text(slideShow.isOn ? "Turn off slideshow" : "Turn on slideshow"),
  icon: IconSlideshow,
  run: () => slideShow.toggle(),
};
