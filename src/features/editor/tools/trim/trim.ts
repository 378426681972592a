import IconCut from "@tabler/icons-react/icons/IconCut";
import { text } from "../../texts";
import type { Tool } from "../../tool";

export const trim: Tool = {
  id: "trim",
  name: () => text("Trim"),
  icon: IconCut,
  appliesTo: ({ source }) => source.kind === "video",
  load: async () => (await import("./trim-tool")).TrimTool,
};
