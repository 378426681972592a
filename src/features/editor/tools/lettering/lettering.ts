import IconTypography from "@tabler/icons-react/icons/IconTypography";
import { text } from "../../texts";
import type { Tool } from "../../tool";

export const lettering: Tool = {
  id: "texts",
  name: () => text("Text"),
  icon: IconTypography,
  hint: () => text("Write on your photo or video."),
  load: async () => (await import("./lettering-tool")).LetteringTool,
};
