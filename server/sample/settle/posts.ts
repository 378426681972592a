import { library } from "../library";
import { newPost, newRepost } from "../new-post";
import { day } from "../rules";
import captions from "../texts/captions.json";
import comments from "../texts/comments.json";
import type { Comment, Post, World } from "../world";
import { type Profile, profiles } from "./people";
import type { Random } from "./random";

const minute = 60_000;

/** Splits "who|text". The mark is a name or a region; without one, anybody with the language and the interest writes it. */
function readCaption(line: string, language: string, topic: string): { text: string; writers: Profile[] } {
  const [, mark, text = line] = /^([^|\s]+)\|(.*)$/s.exec(line) ?? [];
  const writers = profiles.filter((profile) =>
    mark
      ? profile.name === mark || profile.region === mark
      : profile.language === language && profile.interests.includes(topic) && !profile.quiet,
  );
  if (writers.length === 0) throw new Error(`Nobody would write: ${line}`);
  return { text, writers };
}

/** When a post was made: mostly in the last weeks, and by day rather than by night. */
function someTime(random: Random): number {
  const time = new Date(Date.now() - 45 * day * random.next() ** 1.6);
  if (time.getHours() < 7) time.setHours(time.getHours() + 9);
  return Math.min(time.getTime(), Date.now() - random.whole(2, 50) * minute);
}

/** Gives every caption its pictures, a writer and a time. */
export function addPosts(world: World, random: Random): void {
  const written = new Map<Profile, number>();
  const posts: Post[] = [];
  for (const { subject, topic, texts } of captions) {
    const fitting = library.shots.filter((shot) => shot.subject === subject);
    const shots = fitting.length > 0 ? fitting : library.shots;
    const lines = Object.entries(texts).flatMap(([language, list]) =>
      list.map((line) => ({ line, language })),
    );
    for (const [index, { line, language }] of lines.entries()) {
      const first = shots[index % shots.length];
      if (!first) break;
      const { text, writers } = readCaption(line, language, topic);
      const writer = writers.reduce((a, b) => ((written.get(b) ?? 0) < (written.get(a) ?? 0) ? b : a));
      written.set(writer, (written.get(writer) ?? 0) + 1);
      const more = random.next() < 0.2 ? random.some(shots, random.whole(1, 4)) : [];
      const contents = [...new Set([first, ...more])];
      const sound = random.next() < 0.3 ? random.one(library.sounds).id : null;
      posts.push(
        newPost({
          id: "",
          author: writer.name,
          title: text,
          contents,
          createdAt: someTime(random),
          sounds: contents.map(({ still }) =>
            still || sound ? (sound ?? random.one(library.sounds).id) : null,
          ),
          topic,
          accent: writer.region ?? null,
          preventComment: random.next() < 0.03,
          preventRepost: random.next() < 0.05,
          preventSave: random.next() < 0.1,
        }),
      );
    }
  }
  for (const post of posts.sort((a, b) => a.createdAt - b.createdAt)) {
    post.id = world.nextId();
    post.tags = world.tagsIn(post.title);
    world.posts.set(post.id, post);
    const [fan] = world.follows.to(post.author);
    if (fan && !post.preventRepost && random.next() < 0.05) {
      const id = world.nextId();
      world.posts.set(id, newRepost(post, id, fan.actor, post.createdAt + minute));
    }
  }
}

/** Lets people like and answer the posts of those whom they follow, and some of the others. */
export function addReactions(world: World, random: Random): void {
  const used = new Map<string, number>();
  const quiet = new Set(profiles.filter((profile) => profile.quiet).map(({ name }) => name));
  for (const post of world.posts.values()) {
    const author = world.people.get(post.author)!;
    const age = Date.now() - post.createdAt;
    const followers = world.follows.to(post.author).map(({ actor }) => actor);
    const passers = author.isPublic ? random.some([...world.people.keys()], 8) : [];
    const readers = [...new Set([...followers, ...passers])].filter(
      (name) => name !== post.author && !quiet.has(name),
    );
    for (const name of random.some(readers, Math.round(readers.length * random.next()))) {
      world.likes.add(name, post.id, post.createdAt + Math.round(age * random.next() ** 3));
    }
    post.otherLikes = Math.round(author.otherFollowers * (0.01 + 0.07 * random.next() ** 2));
    post.otherViews = Math.round((post.otherLikes + world.likes.countTo(post.id)) * (6 + 14 * random.next()));
    post.shares = Math.round(post.otherViews * 0.01 * random.next());
    if (post.preventComment) continue;

    const talk = comments[author.language] as Record<string, string[]>;
    const choice = [...(talk[post.topic ?? ""] ?? []), ...talk[""]!];
    const count = Math.min(
      choice.length,
      1 + Math.round(8 * random.next() ** 3) + (post.otherLikes > 3000 ? 6 : 0),
    );
    const fresh = random.some(choice, choice.length).sort((a, b) => (used.get(a) ?? 0) - (used.get(b) ?? 0));
    const writers = readers.filter((name) => world.people.get(name)!.language === author.language);
    post.comments = fresh
      .slice(0, Math.min(count, writers.length))
      .map((text, index): Comment => {
        used.set(text, (used.get(text) ?? 0) + 1);
        const at = post.createdAt + Math.round(age * random.next() ** 4);
        return { uuid: crypto.randomUUID(), author: writers[index]!, text, at };
      })
      .sort((a, b) => b.at - a.at);
  }
}
