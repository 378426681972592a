import { findShot, sounds } from "../library";
import { newPost, newRepost } from "../new-post";
import { day } from "../rules";
import products from "../texts/products.json";
import type { Post, World } from "../world";
import { type Profile, profiles } from "./people";
import type { Random } from "./random";
import { shots } from "./shots";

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

/**
 * When a post was made: more of them lately. `age` goes from 0 to 1. Nothing but the distance from now counts, so that
 * posts have the same order at any hour.
 */
const someTime = (random: Random, age: number): number =>
  Date.now() - Math.max(Math.round(45 * day * age ** 1.6), random.whole(2, 50) * minute);

/** Puts the products on sale; each is shown by a post of its seller. */
function offers(world: World, random: Random): Post[] {
  return products.map(({ shows, post: title, ...product }, index) => {
    const id = `product-${index + 1}`;
    const picture = { ...findShot(shows), subject: null };
    const attributes: Record<string, string> = Object.fromEntries(product.attributes);
    world.products.set(id, { ...product, id, attributes, pictures: [picture] });
    const [author, createdAt] = [product.seller, someTime(random, random.next())];
    return newPost({ id: "", author, title, contents: [picture], createdAt, products: [id] });
  });
}

/** Gives every caption its picture or clip, and now and then some like it, a writer and a time. */
export function addPosts(world: World, random: Random): void {
  const written = new Map<Profile, number>();
  const posts = offers(world, random);
  for (const { medium, topic, texts } of shots) {
    const similar = shots.map((shot) => shot.medium).filter(({ subject }) => subject === medium.subject);
    const lines = Object.entries(texts).flatMap(([language, list]) =>
      list.map((line) => ({ line, language })),
    );
    // Posts of the same picture keep apart, so that no feed shows it twice in a row.
    for (const [place, { line, language }] of random.some(lines, lines.length).entries()) {
      const { text, writers } = readCaption(line, language, topic);
      const writer = writers.reduce((a, b) => ((written.get(b) ?? 0) < (written.get(a) ?? 0) ? b : a));
      written.set(writer, (written.get(writer) ?? 0) + 1);
      const more = random.next() < 0.25 ? random.some(similar, random.whole(1, 4)) : [];
      const contents = [...new Set([medium, ...more])];
      const sound = random.next() < 0.4 ? random.one(sounds).id : null;
      posts.push(
        newPost({
          id: "",
          author: writer.name,
          title: text,
          contents,
          createdAt: someTime(random, (place + random.next()) / lines.length),
          sounds: contents.map(() => sound),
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
