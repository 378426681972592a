import { day } from "../rules";
import comments from "../texts/comments.json";
import type { Comment, Person, Post, World } from "../world";
import { profiles } from "./people";
import type { Random } from "./random";

/** Lets people like, save and answer the posts of those whom they follow, and some of the others. */
export function addReactions(world: World, random: Random): void {
  const lively = new Set(profiles.filter((profile) => !profile.quiet).map(({ name }) => name));
  const used = new Map<string, number>();
  for (const post of world.posts.values()) {
    const author = world.people.get(post.author)!;
    const age = Date.now() - post.createdAt;
    const followers = world.follows.to(author.name).map(({ actor }) => actor);
    const passers = author.isPublic ? random.some([...lively], 8) : [];
    const readers = [...new Set([...followers, ...passers])].filter(
      (name) => name !== author.name && lively.has(name),
    );
    for (const name of random.some(readers, Math.round(readers.length * random.next()))) {
      const at = post.createdAt + Math.round(age * random.next() ** 3);
      world.likes.add(name, post.id, at);
      if (!post.preventSave && random.next() < 0.15) world.savedPosts.add(name, post.id, at);
    }
    post.otherLikes = Math.round(author.otherFollowers * (0.01 + 0.07 * random.next() ** 2));
    post.otherViews = Math.round((post.otherLikes + world.likes.countTo(post.id)) * (6 + 14 * random.next()));
    if (!post.preventRepost) post.otherReposts = Math.round(post.otherLikes * 0.03 * random.next());
    post.shares = Math.round(post.otherViews * 0.01 * random.next());
    if (!post.preventComment) post.comments = talkAbout(world, post, author, readers, random, used);
  }
  for (const name of lively) {
    const tags = world.likes.from(name).flatMap(({ object }) => world.posts.get(object)!.tags);
    for (const tag of random.some(tags, 8))
      world.tagFollows.add(name, tag, Date.now() - random.whole(1, 90) * day);
    for (const { id } of random.some([...world.sounds.values()], 4)) {
      world.savedSounds.add(name, id, Date.now() - random.whole(1, 40) * day);
    }
  }
}

/** What readers say about a post and its author answers, newest first. `used` counts each text, for the rarest to come next. */
function talkAbout(
  world: World,
  post: Post,
  author: Person,
  readers: string[],
  random: Random,
  used: Map<string, number>,
): Comment[] {
  const texts = comments[author.language] as Record<string, string[]>;
  const pick = (choice: string[]) => {
    const rarest = Math.min(...choice.map((text) => used.get(text) ?? 0));
    const text = random.one(choice.filter((text) => (used.get(text) ?? 0) === rarest));
    used.set(text, rarest + 1);
    return text;
  };
  const choice = new Set([...(texts[post.topic ?? ""] ?? []), ...texts[""]!]);
  const writers = readers.filter((name) => world.people.get(name)!.language === author.language);
  const count = 1 + Math.round(8 * random.next() ** 3) + (post.otherLikes > 3000 ? 6 : 0);
  const said: Comment[] = [];
  const say = (name: string, text: string, after: number) => {
    const at = after + Math.round((Date.now() - after) * random.next() ** 4);
    said.push({ uuid: crypto.randomUUID(), author: name, text, at });
    return at;
  };
  for (const name of random.some(writers, Math.min(count, choice.size))) {
    const text = pick([...choice].filter((text) => !text.includes(`@${author.name}`)));
    choice.delete(text);
    const at = say(name, text, post.createdAt);
    if (text.includes("؟") || text.includes("?") ? random.next() < 0.5 : random.next() < 0.1) {
      say(author.name, `@${name} ${pick(texts.answer!)}`, at);
    }
  }
  return said.sort((a, b) => b.at - a.at);
}
