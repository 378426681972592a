import IconSticker from "@tabler/icons-react/icons/IconSticker";
import { text } from "../../texts";
import type { Tool } from "../../tool";

export const stickers: Tool = {
  id: "stickers",
  name: () => text("Stickers"),
  icon: IconSticker,
  load: async () => (await import("./stickers-tool")).StickersTool,
};
