import { createHash } from "node:crypto";
import { readFileSync } from "node:fs";
import { basename } from "node:path";
import { Hono } from "hono";
import { type Reader, refuse, type Sample } from "../access";
import { findShot, sounds } from "../library";
import { page } from "../paging";
import { shippedFiles } from "../shipped-files";
import { base, wrapped } from "../views/links";

/** Files of the creation tools are kept by the app under the last part of their address, so that is their name. */
const addressOf = (reader: Reader, file: string): string => `${reader.media}/tools/${file}`;

const md5Of = (file: string): string =>
  createHash("md5")
    .update(readFileSync(shippedFiles.get(file)!))
    .digest("hex");

const filters = [
  ...["dusk.png", "saffron.png", "snow.gif", "forest.png", "rose.png", "vignette.png", "caspian.png"],
  ...["neon.png", "sepia.png", "leak.png", "frost.png", "night.png"],
];

const stickers = [...shippedFiles.keys()].filter((file) => file.startsWith("sticker-"));

const stickersView = (reader: Reader) => ({
  assetsResources: wrapped(
    stickers.map((file) => ({
      name: file.replace(/^sticker-|\.webp$/g, ""),
      links: [{ rel: "url", href: addressOf(reader, file) }],
    })),
  ),
  links: [],
});

/** Video templates: a clip that shows them off, the card that they open with, their music, how many photos they take, and how one turns into the next. */
const templates = [
  {
    name: "Memories",
    ...{ clip: "The fire is still burning", card: "card-memories.jpg", music: "s09", photos: 3 },
    transitions: ["fade", "zoom", "fade"],
  },
  {
    name: "Road trip",
    ...{ clip: "Above the lake at sunrise", card: "card-journey.jpg", music: "s05", photos: 5 },
    transitions: ["slide", "wipe", "slide", "zoom", "slide"],
  },
  {
    name: "Together",
    ...{ clip: "That moment at the concert", card: "card-friends.jpg", music: "s06", photos: 4 },
    transitions: ["wipe", "fade", "wipe", "fade"],
  },
];

/** Puts a photo behind the white frame. The words in capitals stand for the files. */
const framing =
  "-i InputImage -i MainFrame -filter_complex [0]scale=720:1280:force_original_aspect_ratio=increase,crop=720:1280[photo];[photo][1]overlay OutputImage";

function templateView(
  reader: Reader,
  { name, clip, card, music, photos, transitions }: (typeof templates)[number],
) {
  const asset = (file: string) => ({
    name: basename(file),
    md5: md5Of(file),
    links: { rel: "self", href: addressOf(reader, file) },
  });
  return {
    templateName: name,
    numberOFInput: photos,
    cover: asset(findShot(clip).files.low.path),
    coverImage: asset(card),
    music: asset(sounds.find(({ id }) => id === music)!.file.path),
    frames: [
      { userInput: 0, mainFrame: asset(card), mainFrame_md5: md5Of(card) },
      ...Array.from({ length: photos }, (_, index) => ({
        userInput: index + 1,
        ...(index % 2 === 1 && {
          mainFrame: asset("frame.png"),
          mainFrame_md5: md5Of("frame.png"),
          ffmpeg_command: framing,
          ffmpeg_command_md5: createHash("md5").update(framing).digest("hex"),
        }),
      })),
    ],
    transitions: transitions.map((transition) => {
      const file = `${transition}.glsl`;
      return {
        transition,
        reverse: false,
        numberOfImages: 2,
        openGL_command: readFileSync(shippedFiles.get(file)!, "utf8"),
        progress: 0.02,
        link: { rel: "self", href: addressOf(reader, file) },
        md5: md5Of(file),
      };
    }),
  };
}

/** Camera effects by category: the name, the kind, and the file that it needs. */
const effects = [
  {
    name: "Popular",
    effects: [
      ["Magic 1", "MagicFilter", "dusk.png"],
      ["Magic 2", "MagicFilter", "neon.png"],
      ["Blue hair", "HairSegmentation", "caspian.png"],
      ["Warm", "CameraColor", "saffron.png"],
    ],
  },
  {
    name: "Places",
    effects: [
      ["Road", "VirtualBackground", "card-journey.jpg"],
      ["Evening", "VirtualBackground", "card-friends.jpg"],
      ["Frost", "TextureOnCamera", "frost.png"],
    ],
  },
  {
    name: "Magic",
    effects: Array.from({ length: 10 }, (_, index) => [`Magic ${index + 1}`, "MagicFilter", filters[index]!]),
  },
];

function effectView(reader: Reader, [name, type, file]: string[], id: number) {
  const links = [{ rel: "self", href: addressOf(reader, file!) }];
  const asset = { name: file, md5: md5Of(file!), links };
  const isTexture = ["VirtualBackground", "TextureOnCamera"].includes(type!);
  return {
    ...{ id, name, type },
    assets: [asset],
    models: [],
    textures: isTexture ? [asset] : [],
    links: [{ rel: "thumbnail", href: addressOf(reader, file!) }],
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
        links: [{ rel: "self", href: addressOf(reader, filterName) }],
      })),
      links,
    });
  })
  .get("/sticker_assets_post/", (context) => context.json(stickersView(context.var.reader)))
  .get("/sticker_assets_story/", (context) => context.json(stickersView(context.var.reader)))
  .get("/filters/templates/", (context) =>
    context.json({
      templates: templates.map((template) => templateView(context.var.reader, template)),
    }),
  )
  .get("/filters/categories/", (context) =>
    context.json({
      filters_categories: effects.map((category, id) => ({
        id,
        name: category.name,
        filters:
          id === 0
            ? category.effects.map((effect, index) => effectView(context.var.reader, effect, index))
            : [],
        links: [{ rel: "self", href: `${base}/filters/categories/${id}` }],
      })),
    }),
  )
  .get("/filters/categories/:id", (context) => {
    const id = Number(context.req.param("id"));
    const category = effects[id] ?? refuse(404, "There is no such category.");
    const { items, links } = page(context, category.effects, ([name]) => name!, { size: 8 });
    return context.json({
      id,
      name: category.name,
      filters: items.map((effect, index) => effectView(context.var.reader, effect, index)),
      links: [...links, { rel: "self", href: context.req.url }],
    });
  });
