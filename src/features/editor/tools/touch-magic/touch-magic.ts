import IconWand from "@tabler/icons-react/icons/IconWand";
import { text } from "../../texts";
import type { Tool } from "../../tool";

export const touchMagic: Tool = {
  id: "touchMagic",
  name: () => text("Touch magic"),
  icon: IconWand,
  hint: () => text("Add a filter to some seconds of your video."),
  appliesTo: ({ source }) => source.kind === "video",
  load: async () => (await import("./touch-magic-tool")).TouchMagicTool,
};
