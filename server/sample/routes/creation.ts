import { createHash } from "node:crypto";
import { readFileSync } from "node:fs";
import { Hono } from "hono";
import type { Call, Reader, Sample } from "../access";
import { sounds } from "../library";
import { page } from "../paging";
import { shippedFiles } from "../shipped-files";
import stickerNames from "../texts/stickers.json";
import { wrapped } from "../views/links";
import { toolAddress, toolFile, wrongDigest } from "../views/tool-file";

const filters = [
  ...["dusk.png", "saffron.png", "snow.gif", "forest.png", "rose.png", "vignette.png", "caspian.png"],
  ...["neon.png", "sepia.png", "leak.png", "frost.png", "night.png"],
];

/** The network's own ones come first. */
const stickers = ["sticker-", "emoji/"].flatMap((beginning) =>
  [...shippedFiles.keys()].filter((file) => file.startsWith(beginning)),
);

function stickersView(context: Call) {
  const { reader } = context.var;
  const { items, links } = page(context, stickers, (file) => file, { size: 30 });
  const nameOf = (file: string) => {
    const name = file.replace(/^sticker-|^emoji\/|\.webp$/g, "") as keyof typeof stickerNames;
    return reader.language === "fa" ? stickerNames[name] : name.replaceAll("-", " ");
  };
  const content = items.map((file) => ({
    name: nameOf(file),
    links: [{ rel: "url", href: toolAddress(reader, file) }],
  }));
  return { assetsResources: wrapped(content, links), links: [] };
}

interface Template {
  name: string;
  persianName: string;
  /** The example that shows it off, and the card that it opens with: extras/example-….mp4 and card-….jpg. */
  theme: string;
  music: string;
  /** How one picture turns into the next. There is a photo for each. */
  transitions: string[];
  /** The photos that lie in a frame, from 1. */
  framed: number[];
}

const templates: Template[] = [
  {
    ...{ name: "Memories", persianName: "خاطره‌ها", theme: "memories", music: "s09" },
    ...{ transitions: ["fade", "circle", "mosaic"], framed: [2] },
  },
  {
    ...{ name: "Road trip", persianName: "جاده و ما", theme: "journey", music: "s05" },
    ...{ transitions: ["slide", "wipe", "blinds", "zoom", "flash"], framed: [] },
  },
  {
    ...{ name: "Together", persianName: "با هم", theme: "friends", music: "s06" },
    ...{ transitions: ["circle", "flash", "slide", "fade"], framed: [] },
  },
];

const damaged: Template = { ...templates[0]!, name: "Damaged", persianName: "Damaged" };

/** Puts a photo behind the white frame. The words in capitals stand for the files. */
const framing =
  "-i InputImage -i MainFrame -filter_complex [0]scale=720:1280:force_original_aspect_ratio=increase,crop=720:1280[photo];[photo][1]overlay OutputImage";

function templateView(reader: Reader, template: Template) {
  const { name, persianName, theme, music, transitions, framed } = template;
  const asset = (path: string) => {
    const { link, ...about } = toolFile(reader, path);
    return { ...about, links: link };
  };
  const frameOf = (path: string) => ({ mainFrame: asset(path), mainFrame_md5: asset(path).md5 });
  const sound = asset(sounds.find(({ id }) => id === music)!.file.path);
  return {
    templateName: reader.language === "fa" ? persianName : name,
    numberOFInput: transitions.length,
    cover: asset(`example-${theme}.mp4`),
    coverImage: asset(`card-${theme}.jpg`),
    music: name === damaged.name ? { ...sound, md5: wrongDigest } : sound,
    frames: [
      { userInput: 0, ...frameOf(`card-${theme}.jpg`) },
      ...transitions.map((_, index) => ({
        userInput: index + 1,
        ...(framed.includes(index + 1) && {
          ...frameOf("frame.png"),
          ffmpeg_command: framing,
          ffmpeg_command_md5: createHash("md5").update(framing).digest("hex"),
        }),
      })),
    ],
    transitions: transitions.map((transition) => {
      const file = `${transition}.glsl`;
      const { link, md5 } = toolFile(reader, file);
      return {
        ...{ transition, link, md5, reverse: false, numberOfImages: 2, progress: 0.033 },
        openGL_command: readFileSync(shippedFiles.get(file)!, "utf8"),
      };
    }),
  };
}

export const creation = new Hono<Sample>()
  .get("/api/v1/filters/", (context) => {
    const { reader } = context.var;
    const { items, links } = page(context, filters, (file) => file, { size: 8 });
    return context.json({
      filters: items.map((filterName) => ({
        filterName,
        duration: filterName.endsWith("gif") ? 1.5 : 1,
        links: [{ rel: "self", href: toolAddress(reader, filterName) }],
      })),
      links,
    });
  })
  .get("/sticker_assets_post/", (context) => context.json(stickersView(context)))
  .get("/sticker_assets_story/", (context) => context.json(stickersView(context)))
  .get("/filters/templates/", (context) => {
    const { reader } = context.var;
    const offered = reader.world.hasFaults ? [...templates, damaged] : templates;
    return context.json({ templates: offered.map((template) => templateView(reader, template)) });
  });
