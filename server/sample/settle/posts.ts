import { addPost } from "../acts";
import { chance, lastingId, one, since, whole } from "../chance";
import { findShot, sounds } from "../library";
import { newPost, newRepost } from "../new-post";
import { day } from "../rules";
import products from "../texts/products.json";
import type { Post, World } from "../world";
import { findProfile } from "./people";
import { readLine } from "./read-line";
import { shots } from "./shots";

const minute = 60_000;

/**
 * When a post was made: more of them lately. `age` goes from 0 to 1. Nothing but the distance from now counts, so that
 * posts have the same order at any hour.
 */
const timeOf = (title: string, age: number): number =>
  Date.now() - Math.max(Math.round(45 * day * age ** 1.6), whole(2, 50, title, "minutes") * minute);

/** Puts the products on sale; each is shown by a post of its seller. */
const offers = (world: World): Post[] =>
  products.map(({ shows, post: title, ...product }) => {
    const id = lastingId(product.seller, product.name);
    const picture = { ...findShot(shows), subject: null };
    const attributes: Record<string, string> = Object.fromEntries(product.attributes);
    world.products.set(id, { ...product, id, attributes, pictures: [picture] });
    return newPost({
      id: lastingId(product.seller, title),
      author: product.seller,
      title,
      contents: [picture],
      createdAt: timeOf(title, chance(title, "age")),
      products: [id],
    });
  });

/** What people wrote, with its picture or clip, and now and then some like it. */
const moments = (): Post[] =>
  shots.flatMap(({ shows, medium, topic, alsoOn = null, posts }) => {
    const similar = shots.map((shot) => shot.medium).filter(({ subject }) => subject === medium.subject);
    return posts.map((line, place) => {
      const [author, title] = readLine(line);
      const isAlbum = chance(title, "is an album") < 0.25;
      const more = similar.filter(({ files }) => isAlbum && chance(title, files.low.path) < 0.7);
      const contents = [...new Set([medium, ...more])].slice(0, 5);
      const sound = chance(title, "has a sound") < 0.4 ? one(sounds, ({ id }) => chance(title, id)).id : null;
      return newPost({
        id: lastingId(author, title),
        author,
        title,
        contents,
        // By the golden ratio, posts of the same picture keep apart, so that no feed shows it twice in a row.
        createdAt: timeOf(title, (chance(shows, "age") + place * 0.618) % 1),
        sounds: contents.map(() => sound),
        topic,
        alsoOn,
        accent: findProfile(author).region ?? null,
        preventComment: chance(title, "no comments") < 0.03,
        preventRepost: chance(title, "no reposts") < 0.05,
        preventSave: chance(title, "no saving") < 0.1,
      });
    });
  });

const repostsOf = (world: World, post: Post): Post[] =>
  world.follows
    .to(post.author)
    .filter(({ actor }) => !post.preventRepost && chance(actor, "reposts", post.id) < 0.003)
    .map(({ actor }) =>
      newRepost(post, lastingId(actor, post.id), actor, since(post.createdAt, actor, post.id)),
    );

export function addPosts(world: World): void {
  const posts = [...offers(world), ...moments()];
  const reposts = posts.flatMap((post) => repostsOf(world, post));
  for (const post of [...posts, ...reposts].sort((a, b) => a.createdAt - b.createdAt)) addPost(world, post);
}
