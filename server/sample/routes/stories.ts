import { Hono } from "hono";
import { member, type Reader, refuse, type Sample } from "../access";
import { body, form, textOf } from "../input";
import { page } from "../paging";
import { activeStories, day, isBlocked, isClose } from "../rules";
import { uploadedMedia } from "../uploads";
import { wrapped } from "../views/links";
import { pageView } from "../views/page";
import { storiesView, storyView } from "../views/story";
import type { Story } from "../world";

function findStory(reader: Reader, id: string): Story {
  const { world, person } = reader;
  const story = world.stories.get(id);
  const author = story && world.people.get(story.author);
  const isOpen =
    author &&
    (author.isPublic || isClose(reader, author.name)) &&
    !(person && isBlocked(world, person.name, author.name));
  const isOver = story && story.author !== person?.name && story.createdAt < Date.now() - day;
  return story && isOpen && !isOver ? story : refuse(404, "This story has gone.");
}

function ownStory(reader: Reader, id: string): Story {
  const story = findStory(reader, id);
  return story.author === reader.person?.name ? story : refuse(400, "This is another page's story.");
}

export const stories = new Hono<Sample>()
  .get("/story/get_wall_active_stories", (context) => {
    const reader = member(context);
    const { world, person } = reader;
    const authors = [person.name, ...world.follows.from(person.name).map(({ object }) => object)];
    const told = authors
      .map((name) => ({ name, stories: activeStories(world, name) }))
      .filter(({ stories }) => stories.length > 0);
    const isSeen = ({ stories }: (typeof told)[number]) =>
      world.storyViews.has(person.name, stories.at(-1)!.id);
    // Those with something new come first.
    const content = [...told.filter((one) => !isSeen(one)), ...told.filter(isSeen)].map(
      ({ name, stories }) => ({
        pageResource: pageView(reader, name),
        storyMetadataResources: storiesView(reader, stories),
        links: [],
      }),
    );
    return context.json({ userStoryMetadataResponseResources: wrapped(content), links: [] });
  })
  .get("/story/get_story/:story", (context) => {
    const { reader } = context.var;
    return context.json(storyView(reader, findStory(reader, context.req.param("story"))));
  })
  .get("/story/seen_story/:story", (context) => {
    const reader = member(context);
    const { id, author } = findStory(reader, context.req.param("story"));
    if (author !== reader.person.name) reader.world.storyViews.add(reader.person.name, id);
    return context.json({ id }, 200, { "Cache-Control": "no-store" });
  })
  .get("/story/get_story_state/:story", (context) => {
    const reader = member(context);
    const { world } = reader;
    const { id } = ownStory(reader, context.req.param("story"));
    const { items, links } = page(context, world.storyViews.to(id), ({ actor }) => actor);
    const content = items.map(({ actor, uuid }) => ({
      page: pageView(reader, actor),
      creationTimestampUuid: uuid,
      links: [],
    }));
    return context.json({
      dynamicStoryMetadataResource: { seenCount: world.storyViews.countTo(id) },
      seens: wrapped(content),
      links,
    });
  })
  .get("/me/get_archived_stories", (context) => {
    const reader = member(context);
    const archived = [...reader.world.stories.values()]
      .filter(({ author, createdAt }) => author === reader.person.name && createdAt < Date.now() - day)
      .reverse();
    const { items, links } = page(context, archived, ({ id }) => id);
    return context.json({ archivedStoryMetadataResources: storiesView(reader, items), links });
  })
  .post("/me/new_story", async (context) => {
    const reader = member(context);
    const { world, person } = reader;
    const made = (await uploadedMedia(await form(context))).map((medium) => ({
      id: world.nextId(),
      author: person.name,
      medium,
      createdAt: Date.now(),
    }));
    for (const story of made) world.stories.set(story.id, story);
    return context.json(storyView(reader, made[0]!));
  })
  .post("/me/delete_story", async (context) => {
    const reader = member(context);
    const { id } = ownStory(reader, textOf(await body(context), "storyId"));
    reader.world.stories.delete(id);
    reader.world.storyViews.forget(id);
    return context.json({ id });
  });
