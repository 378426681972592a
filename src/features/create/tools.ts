import IconBrush from "@tabler/icons-react/icons/IconBrush";
import IconMusic from "@tabler/icons-react/icons/IconMusic";
import IconSticker from "@tabler/icons-react/icons/IconSticker";
import IconTypography from "@tabler/icons-react/icons/IconTypography";
import { text } from "./texts";
import type { Tool } from "./tool";
import { cover } from "./tools/cover/cover";
import { crop } from "./tools/crop/crop";
import { filters } from "./tools/filters/filters";
import { touchMagic } from "./tools/touch-magic/touch-magic";
import { trim } from "./tools/trim/trim";

/** The tools of the editor, in the order of its tool bar. */
export const tools: readonly Tool[] = [
  crop,
  trim,
  filters,
  touchMagic,
  cover,
  {
    id: "texts",
    name: () => text("Text"),
    icon: IconTypography,
    load: async () => (await import("./tools/texts/texts-tool")).TextsTool,
  },
  {
    id: "drawing",
    name: () => text("Draw"),
    icon: IconBrush,
    appliesTo: ({ source }) => source.kind === "picture",
    load: async () => (await import("./tools/drawing/drawing-tool")).DrawingTool,
  },
  {
    id: "stickers",
    name: () => text("Stickers"),
    icon: IconSticker,
    load: async () => (await import("./tools/stickers/stickers-tool")).StickersTool,
  },
  {
    id: "sound",
    name: () => text("Sound"),
    icon: IconMusic,
    appliesTo: ({ source }) => source.kind === "video",
    load: async () => (await import("./tools/sound/sound-tool")).SoundTool,
  },
];
