/*
 * Serves a fixed catalogue of camera effects, grouped into categories, over two GET routes. The
 * catalogue is built when the module loads, and one effect object may stand in several categories.
 * For each request categoriesOf picks the list that the reader sees, and effectView turns an
 * effect into the answer's shape with file links made for that reader. The id of a category or an
 * effect is its position in a list, so the order of these arrays is part of what clients see.
 */
import { Hono } from "hono";
import { type Reader, refuse, type Sample } from "../access";
import { page } from "../paging";
import { base } from "../views/links";
import { toolAddress, toolFile, wrongDigest } from "../views/tool-file";

interface Effect {
  name: string;
  type: string;
  /** The picture that shows it is extras/effect-….webp. */
  shownBy: string;
  models?: string[];
  texture?: string;
}

const paint = (name: string, shownBy: string, texture: string, ...models: string[]): Effect => ({
  ...{ name, type: "FaceFilter", shownBy, texture, models },
});
/**
 * The texture lies in a folder of its own: "p06" becomes "pictures/p06-high.webp".
 */
const background = (name: string, shownBy: string, picture: string): Effect => ({
  ...{ name, type: "VirtualBackground", shownBy, texture: `pictures/${picture}-high.webp` },
});
const frame = (name: string, shownBy: string, texture: string): Effect => ({
  ...{ name, type: "TextureOnCamera", shownBy, texture },
});

const blossom = paint("Blossom", "blossom", "paint-blossom.webp");
const sunglasses = paint(
  "Sunglasses",
  "sunglasses",
  "glasses-dark.png",
  "glasses-rim.obj",
  "glasses-lens.obj",
);
const lights = background("Northern lights", "lights", "p06");
const hearts = frame("Hearts", "hearts", "frame-hearts.webp");
/** The app knows this name, and lets the user choose the colour. */
const red: Effect = { name: "Red Camera", type: "CameraColor", shownBy: "red" };
/**
 * Names count from 1 but the array from 0, so magic[3] is "Magic 4" and magic[9] is "Magic 10".
 * "Popular" takes both with `!`, so a shorter array would put undefined into that category.
 */
const magic = Array.from(
  { length: 10 },
  (_, index): Effect => ({
    ...{ name: `Magic ${index + 1}`, type: "MagicFilter", shownBy: `magic${index + 1}` },
  }),
);

interface Category {
  name: string;
  effects: Effect[];
}

const categories: Category[] = [
  { name: "Popular", effects: [sunglasses, lights, blossom, hearts, magic[3]!, magic[9]!, red] },
  {
    name: "Faces",
    effects: [
      blossom,
      paint("Cat", "cat", "paint-cat.webp"),
      paint("Glasses", "glasses", "glasses-gold.png", "glasses-rim.obj"),
      sunglasses,
    ],
  },
  {
    name: "Places",
    effects: [
      // With this name the user may choose a picture.
      background("Virtual Background", "beach", "p17"),
      lights,
      background("City at night", "city", "p27"),
      background("Desert sky", "stars", "p10"),
    ],
  },
  {
    name: "Frames",
    effects: [hearts, frame("Petals", "petals", "frame-petals.webp"), frame("Frost", "frost", "frost.png")],
  },
  { name: "Magic", effects: magic },
];

const damaged = "Damaged";
const failing = "Failing";
/** What goes wrong now and then on a real server. */
const faults: Category[] = [
  { name: damaged, effects: [{ ...hearts, name: damaged }] },
  { name: failing, effects: [] },
];

/**
 * The faults come last so that the ids of the ordinary categories stay as they are: those keep 0
 * to 4, and the faults get 5 and 6.
 */
const categoriesOf = ({ world }: Reader): Category[] =>
  world.hasFaults ? [...categories, ...faults] : categories;

function effectView(reader: Reader, { name, type, shownBy, models = [], texture }: Effect, id: number) {
  const file = (path: string) => {
    const { link, ...about } = toolFile(reader, path);
    // The md5 is spread after `about`, so for the damaged effect it replaces any right digest
    // there.
    return { ...about, ...(name === damaged && { md5: wrongDigest }), links: [link] };
  };
  const picture = `effect-${shownBy}.webp`;
  return {
    ...{ id, name, type },
    // The app wants at least one, also where an effect needs no file.
    assets: [file(picture)],
    models: models.map(file),
    textures: texture ? [file(texture)] : [],
    links: [{ rel: "thumbnail", href: toolAddress(reader, picture) }],
  };
}

export const effects = new Hono<Sample>()
  .get("/filters/categories/", (context) => {
    const { reader } = context.var;
    // The first category alone brings its effects along; the others have an empty list here, and a
    // client gets theirs by id.
    return context.json({
      filters_categories: categoriesOf(reader).map(({ name, effects }, id) => ({
        ...{ id, name },
        filters: id === 0 ? effects.map((effect, index) => effectView(reader, effect, index)) : [],
        links: [{ rel: "self", href: `${base}/filters/categories/${id}` }],
      })),
    });
  })
  .get("/filters/categories/:id", (context) => {
    const { reader } = context.var;
    // A text that is no number becomes NaN, which finds nothing in the array, so it ends in the
    // same 404 as 99 or -1.
    const id = Number(context.req.param("id"));
    const { name, effects } = categoriesOf(reader)[id] ?? refuse(404, "There is no such category.");
    if (name === failing) refuse(400, "This category always fails.");
    const { items, links } = page(context, effects, (effect) => effect.name, { size: 8 });
    // The id is the place in the whole category, not on the page, so an effect keeps its id on
    // whichever page it comes and matches the list of all categories.
    return context.json({
      ...{ id, name },
      filters: items.map((effect) => effectView(reader, effect, effects.indexOf(effect))),
      links: [...links, { rel: "self", href: context.req.url }],
    });
  });
