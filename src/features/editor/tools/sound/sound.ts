import IconMusic from "@tabler/icons-react/icons/IconMusic";
import { text } from "~/features/create/texts";
import type { Tool } from "../../tool";

export const sound: Tool = {
  id: "sound",
  name: () => text("Sound"),
  icon: IconMusic,
  appliesTo: ({ source }) => source.kind === "video",
  load: async () => (await import("./sound-tool")).SoundTool,
};
