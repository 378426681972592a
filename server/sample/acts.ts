import { day } from "./rules";
import type { Tie } from "./ties";
import type { Comment, Person, Post, Reward, World } from "./world";

// What people earn points by: done now, or, where a new network gets its past, at the time that is given.

export function reward({ points }: Person, act: Reward, earned: number, at = Date.now()): void {
  points[act].total += earned;
  if (at > Date.now() - 7 * day) points[act].weekly += earned;
}

export function addFollow(world: World, person: Person, name: string, at?: number): Tie {
  if (!world.follows.has(person.name, name)) reward(person, "FOLLOW", 1, at);
  return world.follows.add(person.name, name, at);
}

export function addLike(world: World, person: Person, { id }: Post, at?: number): Tie {
  if (!world.likes.has(person.name, id)) reward(person, "LIKE", 1, at);
  return world.likes.add(person.name, id, at);
}

export function addComment(person: Person, post: Post, text: string, at = Date.now()): Comment {
  const comment = { uuid: crypto.randomUUID(), author: person.name, text, at };
  post.comments.unshift(comment);
  reward(person, "COMMENT", 2, at);
  return comment;
}

/** Puts a post into the network. A repost earns nothing. */
export function addPost(world: World, post: Post): void {
  post.tags = world.tagsIn(post.title);
  world.posts.set(post.id, post);
  if (post.repostOf === null) reward(world.people.get(post.author)!, "POST", 10, post.createdAt);
}
