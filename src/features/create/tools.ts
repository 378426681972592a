import IconBrush from "@tabler/icons-react/icons/IconBrush";
import IconColorFilter from "@tabler/icons-react/icons/IconColorFilter";
import IconCrop from "@tabler/icons-react/icons/IconCrop";
import IconCut from "@tabler/icons-react/icons/IconCut";
import IconMusic from "@tabler/icons-react/icons/IconMusic";
import IconPhotoVideo from "@tabler/icons-react/icons/IconPhotoVideo";
import IconSticker from "@tabler/icons-react/icons/IconSticker";
import IconTypography from "@tabler/icons-react/icons/IconTypography";
import IconWand from "@tabler/icons-react/icons/IconWand";
import type { DraftItem } from "./draft";
import { text } from "./texts";
import type { Tool } from "./tool";

const isPicture = ({ source }: DraftItem) => source.kind === "picture";
const isVideo = ({ source }: DraftItem) => source.kind === "video";

/** Also for videos that are too long for a post. */
export const trim: Tool = {
  id: "trim",
  name: () => text("Trim"),
  icon: IconCut,
  appliesTo: isVideo,
  load: async () => (await import("./tools/trim/trim-tool")).TrimTool,
};

/** The tools of the editor, in the order of its tool bar. */
export const tools: readonly Tool[] = [
  {
    id: "filters",
    name: () => text("Filters"),
    icon: IconColorFilter,
    load: async () => (await import("./tools/filters/filters-tool")).FiltersTool,
  },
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
    appliesTo: isPicture,
    load: async () => (await import("./tools/drawing/drawing-tool")).DrawingTool,
  },
  {
    id: "crop",
    name: () => text("Crop"),
    icon: IconCrop,
    appliesTo: isPicture,
    load: async () => (await import("./tools/crop/crop-tool")).CropTool,
  },
  {
    id: "touchMagic",
    name: () => text("Touch Magic"),
    icon: IconWand,
    appliesTo: isVideo,
    load: async () => (await import("./tools/touch-magic/touch-magic-tool")).TouchMagicTool,
  },
  {
    id: "cover",
    name: () => text("Cover"),
    icon: IconPhotoVideo,
    appliesTo: isVideo,
    load: async () => (await import("./tools/cover/cover-tool")).CoverTool,
  },
  {
    id: "sound",
    name: () => text("Sound"),
    icon: IconMusic,
    appliesTo: isVideo,
    load: async () => (await import("./tools/sound/sound-tool")).SoundTool,
  },
  trim,
  {
    id: "stickers",
    name: () => text("Stickers"),
    icon: IconSticker,
    load: async () => (await import("./tools/stickers/stickers-tool")).StickersTool,
  },
];
