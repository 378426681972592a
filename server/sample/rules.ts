import { type Reader, refuse } from "./access";
import { ensure } from "./ensure";
import type { Person, Post, Story, World } from "./world";

export const day = 24 * 60 * 60 * 1000;

export const isBlocked = ({ blocks }: World, a: string, b: string): boolean =>
  blocks.has(a, b) || blocks.has(b, a);

/** Whether the reader may see what an author shows to followers alone. */
export const isClose = ({ world, person }: Reader, author: string): boolean =>
  person?.name === author || world.follows.has(person?.name, author);

export function isOpen(reader: Reader, post: Post): boolean {
  const { world, person } = reader;
  if (person && isBlocked(world, person.name, post.author)) return false;
  return (post.isPublic && world.people.get(post.author)!.isPublic) || isClose(reader, post.author);
}

/** The posts that lists may show to a reader, newest first. */
export const openPosts = (reader: Reader): Post[] =>
  [...reader.world.posts.values()]
    .reverse()
    .filter((post) => isOpen(reader, post) && !reader.world.reports.has(reader.person?.name, post.id));

export function findPost(reader: Reader, id: string): Post {
  const post = reader.world.posts.get(id);
  return post && isOpen(reader, post) ? post : refuse(404, "There is no such post.");
}

export function findPerson({ world, person }: Reader, name: string): Person {
  const found = world.people.get(name);
  const hidden = found && world.blocks.has(name, person?.name ?? "");
  return found && !hidden ? found : refuse(404, "There is no such page.");
}

/** The reposts of a post that a reader may see, newest first. */
export const repostsOf = (reader: Reader, { id }: Post): Post[] =>
  [...reader.world.posts.values()].filter((post) => post.repostOf === id && isOpen(reader, post)).reverse();

/** The liveliest posts first. A post loses half of its weight in each `halfLife` of days. */
export function hottest({ world }: Reader, posts: Post[], halfLife: number): Post[] {
  const weight = (post: Post) =>
    (world.likes.countTo(post.id) + 5 * post.comments.length + 1) *
    0.5 ** ((Date.now() - post.createdAt) / day / halfLife);
  const weights = new Map(posts.map((post) => [post, weight(post)]));
  return [...posts].sort((a, b) => weights.get(b)! - weights.get(a)!);
}

/** Many posts of the settled people share their pictures. Here each comes only once. */
export function eachPictureOnce(posts: Post[]): Post[] {
  const byPicture = new Map<string | undefined, Post>();
  for (const post of posts) ensure(byPicture, post.contents[0]?.files.high.path, () => post);
  return [...byPicture.values()];
}

/** An author's stories of the last day, oldest first. */
export const activeStories = (world: World, author: string): Story[] =>
  [...world.stories.values()].filter(
    (story) => story.author === author && story.createdAt > Date.now() - day,
  );
