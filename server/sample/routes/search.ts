import { Hono } from "hono";
import { type Call, member, type Reader, refuse, type Sample } from "../access";
import { body, form, textOf } from "../input";
import { colorsOf } from "../likeness";
import { page } from "../paging";
import { plain } from "../plain";
import { postsInColors, songIn } from "../recognition";
import { findPerson, isBlocked, openPosts } from "../rules";
import { api, wrapped } from "../views/links";
import { pageView } from "../views/page";
import { postsView } from "../views/post";
import { soundView } from "../views/sound";
import type { Person, Post, Sound } from "../world";
import { postsWith, soundPage } from "./sounds";
import { tagView, trendingTags } from "./tags";

const holds = (text: string, sought: string): boolean => plain(text).includes(plain(sought));

/** For sorting: names that begin with the sought text come before those that only hold it. */
const beginningFirst = (sought: string) => (a: string, b: string) =>
  Number(plain(b).startsWith(plain(sought))) - Number(plain(a).startsWith(plain(sought)));

function peopleLike({ world, person }: Reader, text: string): Person[] {
  const sought = text.replace(/^@/, "");
  const order = beginningFirst(sought);
  return [...world.people.values()]
    .filter(({ name, title }) => holds(name, sought) || holds(title, sought))
    .filter(({ name }) => !person || !isBlocked(world, person.name, name))
    .sort((a, b) => order(a.name, b.name));
}

function tagsLike(reader: Reader, text: string): string[] {
  const sought = text.replace(/^#?/, "#");
  return trendingTags(reader)
    .map(([tag]) => tag)
    .filter((tag) => holds(tag, sought.slice(1)))
    .sort(beginningFirst(sought));
}

const soundsLike = ({ world }: Reader, text: string): Sound[] =>
  [...world.sounds.values()].filter(({ name, artist }) => holds(name, text) || holds(artist, text));

/** Words of captions that go on as the typed text does, with the word after. */
function phrasesLike(reader: Reader, text: string): string[] {
  const found = new Set<string>();
  for (const { title } of openPosts(reader)) {
    const words = title.match(/[\p{L}\p{M}\p{N}\u200c']+/gu) ?? [];
    words.forEach((word, index) => {
      if (plain(word).startsWith(plain(text))) found.add([word, words[index + 1]].filter(Boolean).join(" "));
    });
  }
  return [...found];
}

/** A first page without results is answered with 404, which the app knows as "nothing found". */
function found<Item>(items: Item[]): Item[] {
  return items.length > 0 ? items : refuse(404, "Nothing was found.");
}

function peoplePage(context: Call) {
  const { reader } = context.var;
  const people = found(peopleLike(reader, context.req.param("text")!));
  const { items, links } = page(context, people, ({ name }) => name);
  return context.json({ pageResources: wrapped(items.map(({ name }) => pageView(reader, name))), links });
}

function postsPage(context: Call, posts: Post[], address?: string) {
  const { reader } = context.var;
  const { items, links } = page(context, posts, ({ id }) => id, { address });
  return context.json({ contentMetadataResources: postsView(reader, items), topics: wrapped([]), links });
}

const suggestions: Record<string, (reader: Reader, text: string) => string[]> = {
  posts: phrasesLike,
  pages: (reader, text) => peopleLike(reader, text).map(({ name }) => name),
  tags: tagsLike,
  musics: (reader, text) => soundsLike(reader, text).map(({ name }) => name),
};

/** The uploaded file of a search. */
async function soughtFile(context: Call): Promise<Uint8Array> {
  const file = (await form(context)).get("content");
  if (!(file instanceof File) || file.size === 0) refuse(400, "There is no file.");
  return new Uint8Array(await file.arrayBuffer());
}

/** Posts with pictures in such colours. The next pages are asked for by the colours alone. */
async function picturesPage(context: Call, colors: Buffer) {
  const posts = await postsInColors(context.var.reader, colors);
  return postsPage(context, posts, api("", "images/in-colors/", colors.toString("base64url")).href);
}

export const search = new Hono<Sample>()
  .get("/search/:kind{posts|pages|tags|musics}/suggest/:text", (context) => {
    const { kind, text } = context.req.param();
    return context.json(suggestions[kind]!(context.var.reader, text).slice(0, 10));
  })
  .get("/search/pages/suggest-real/:text", (context) =>
    context.json(suggestions.pages!(context.var.reader, context.req.param("text")).slice(0, 10)),
  )
  .post("/search/posts/get_posts_by_title/exact", async (context) => {
    const text = textOf(await body(context), "fieldValue");
    return postsPage(context, found(openPosts(context.var.reader).filter(({ title }) => holds(title, text))));
  })
  .get("/search/pages/get_pages_by_username/match/:text", peoplePage)
  .get("/search/pages/search-real/:text", peoplePage)
  .get("/search/tags/match/:text", (context) => {
    const { reader } = context.var;
    const { items, links } = page(context, found(tagsLike(reader, context.req.param("text"))), (tag) => tag);
    return context.json({ tagStatisticsResources: wrapped(items.map((tag) => tagView(reader, tag))), links });
  })
  .get("/search/posts/get_posts_by_music/:text", (context) => {
    const { reader } = context.var;
    const posts = soundsLike(reader, context.req.param("text")).flatMap((sound) => postsWith(reader, sound));
    return postsPage(context, [...new Set(posts)]);
  })
  .get("/musics/suggest-by-name/:text", (context) => {
    const { reader } = context.var;
    const sounds = soundsLike(reader, context.req.param("text"));
    return context.json({
      musicStatisticsResources: wrapped(sounds.map((sound) => soundView(reader, sound))),
      links: [],
    });
  })

  .post("/musics/detect", async (context) => {
    const song = await songIn(context.var.reader.world, await soughtFile(context));
    return song
      ? soundPage(context, song)
      : context.json({ musicStatisticsResource: null, contentMetadataResources: wrapped([]), links: [] });
  })
  .post("/images/by-image", async (context) => {
    const colors = await colorsOf(await soughtFile(context));
    return colors.length > 0 ? picturesPage(context, colors) : refuse(400, "This picture can't be read.");
  })
  .get("/images/in-colors/:colors", (context) =>
    picturesPage(context, Buffer.from(context.req.param("colors"), "base64url")),
  )

  .get("/me/direct-chat/can-chat", (context) => {
    const reader = member(context);
    const { world, person } = reader;
    const known = world.follows.from(person.name).map(({ object }) => findPerson(reader, object));
    const { items, links } = page(context, known, ({ name }) => name);
    return context.json({ pageResources: wrapped(items.map(({ name }) => pageView(reader, name))), links });
  });
