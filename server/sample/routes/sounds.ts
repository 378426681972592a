import { Hono } from "hono";
import { type Call, member, type Reader, refuse, type Sample } from "../access";
import { body, textOf } from "../input";
import { page } from "../paging";
import { hottest, openPosts } from "../rules";
import { api, firstPage, wrapped } from "../views/links";
import { postsView } from "../views/post";
import { soundStatisticsView, soundView, soundWithPostsView } from "../views/sound";
import type { Post, Sound } from "../world";
import { interaction } from "./state";

export const postsWith = (reader: Reader, { id }: Sound): Post[] =>
  openPosts(reader).filter(({ sounds }) => sounds.includes(id));

/** A sound's page: its recent posts lead on to the liveliest, and those back. */
export function soundPage(context: Call, sound: Sound, order?: (posts: Post[]) => Post[]) {
  const { reader } = context.var;
  const posts = postsWith(reader, sound);
  const address =
    context.req.method === "POST" ? api("", "musics/get_latest_contents/", sound.id).href : undefined;
  const { items, links } = page(context, order?.(posts) ?? posts, ({ id }) => id, { address });
  const other = order
    ? firstPage("recent", "musics/get_latest_contents/", sound.id)
    : firstPage("hottestLastWeek", "musics/get_hottest_contents/week/", sound.id);
  return context.json({
    musicStatisticsResource: soundStatisticsView(reader, sound, posts.length),
    contentMetadataResources: postsView(reader, items),
    links: [...links, other],
  });
}

const findSound = (context: Call): Sound =>
  context.var.reader.world.sounds.get(context.req.param("sound")!) ?? refuse(404, "There is no such sound.");

/** Sounds with some of their posts, as the trending and newest lists show them. */
function soundList(context: Call, key: string, sounds: Sound[]) {
  const { reader } = context.var;
  const { items, links } = page(context, sounds, ({ id }) => id, { size: 8 });
  const content = items.map((sound) =>
    soundWithPostsView(reader, sound, postsWith(reader, sound).slice(0, 6)),
  );
  return context.json({ count: items.length, [key]: wrapped(content), links });
}

const mostUsed = (reader: Reader): Sound[] => {
  const uses = new Map(
    [...reader.world.sounds.values()].map((sound) => [sound, postsWith(reader, sound).length]),
  );
  return [...uses.keys()].sort((a, b) => uses.get(b)! - uses.get(a)!);
};

export const sounds = new Hono<Sample>()
  .get("/trending/get_trending_musics", (context) =>
    soundList(context, "trendingMusicsItemResponseResources", mostUsed(context.var.reader)),
  )
  .get("/trending/get_newest_musics", (context) =>
    soundList(
      context,
      "newestMusicsItemResponseResources",
      [...context.var.reader.world.sounds.values()].sort((a, b) => b.addedAt - a.addedAt),
    ),
  )
  .get("/musics/get_latest_contents/:sound", (context) => soundPage(context, findSound(context)))
  .get("/musics/get_hottest_contents/week/:sound", (context) =>
    soundPage(context, findSound(context), (posts) => hottest(context.var.reader, posts, 7)),
  )

  .get("/me/get_saved_musics", (context) => {
    const reader = member(context);
    const { savedSounds, sounds } = reader.world;
    const { items, links } = page(context, savedSounds.from(reader.person.name), ({ object }) => object);
    const content = items.map(({ object, uuid }) => ({
      ...soundView(reader, sounds.get(object)!),
      savedTimestampUuid: uuid,
    }));
    return context.json({ savedMusicMetadataResources: wrapped(content), links });
  })
  .post("/me/add_saved_music", async (context) => {
    const { world, person } = member(context);
    const id = textOf(await body(context), "musicId");
    if (!world.sounds.has(id)) refuse(404, "There is no such sound.");
    return context.json(interaction(world.savedSounds.add(person.name, id)));
  })
  .post("/me/remove_saved_music", async (context) => {
    const { world, person } = member(context);
    const values = await body(context);
    const [id, uuid] = [textOf(values, "musicId"), textOf(values, "creationTimestampUuid")];
    if (!world.savedSounds.remove(person.name, id, uuid)) refuse(404, "This sound isn't saved.");
    return context.json({ id });
  })

  .get("/musics/get_hottest_musics", (context) => {
    const { reader } = context.var;
    const content = mostUsed(reader).slice(0, 30);
    return context.json({
      musicStatisticsResources: wrapped(content.map((sound) => soundView(reader, sound))),
      links: [],
    });
  });
