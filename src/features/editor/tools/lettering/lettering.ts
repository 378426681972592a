import IconTypography from "@tabler/icons-react/icons/IconTypography";
import { text } from "../../texts";
import type { Tool } from "../../tool";

export const lettering: Tool = {
  id: "texts",
  name: () => text("Text"),
  icon: IconTypography,
  hint: ({ source }) =>
    source.kind === "video" ? text("Write on the cover of your video.") : text("Write on your photo."),
  load: async () => (await import("./lettering-tool")).LetteringTool,
};
