import IconBrush from "@tabler/icons-react/icons/IconBrush";
import { text } from "../../texts";
import type { Tool } from "../../tool";

export const drawing: Tool = {
  id: "drawing",
  name: () => text("Draw"),
  icon: IconBrush,
  appliesTo: ({ source }) => source.kind === "picture",
  load: async () => (await import("./drawing-tool")).DrawingTool,
};
