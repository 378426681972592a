import IconWand from "@tabler/icons-react/icons/IconWand";
import { text } from "../../texts";
import type { Tool } from "../../tool";

export const touchMagic: Tool = {
  id: "touchMagic",
  name: () => text("Touch magic"),
  icon: IconWand,
  appliesTo: ({ source }) => source.kind === "video",
  load: async () => (await import("./touch-magic-tool")).TouchMagicTool,
};
