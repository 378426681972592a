import IconCrop from "@tabler/icons-react/icons/IconCrop";
import { text } from "../../texts";
import type { Tool } from "../../tool";

export const crop: Tool = {
  id: "crop",
  name: () => text("Crop"),
  icon: IconCrop,
  appliesTo: ({ source }) => source.kind === "picture",
  load: async () => (await import("./crop-tool")).CropTool,
};
