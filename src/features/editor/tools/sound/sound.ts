import IconMusic from "@tabler/icons-react/icons/IconMusic";
import { text } from "../../texts";
import type { Tool } from "../../tool";

export const sound: Tool = {
  id: "sound",
  name: () => text("Music"),
  icon: IconMusic,
  hint: () => text("Choose music for your video."),
  appliesTo: ({ source }) => source.kind === "video",
  load: async () => (await import("./sound-tool")).SoundTool,
};
