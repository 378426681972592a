import IconPhotoVideo from "@tabler/icons-react/icons/IconPhotoVideo";
import { text } from "../../texts";
import type { Tool } from "../../tool";

export const cover: Tool = {
  id: "cover",
  name: () => text("Cover"),
  icon: IconPhotoVideo,
  hint: () => text("Choose a cover for your video."),
  appliesTo: ({ source }) => source.kind === "video",
  load: async () => (await import("./cover-tool")).CoverTool,
};
