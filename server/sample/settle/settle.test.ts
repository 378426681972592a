/*
 * Settles one world, adds a person and a post to the shared lists, settles another and compares
 * both as lines of who did what.
 */
import { expect, test } from "vitest";
import type { World } from "../world";
import { settle } from ".";
import { profiles } from "./people";
import { shots } from "./shots";

/** Who wrote, follows, likes and saves what. */
const done = ({ people, posts, ...world }: World): string[] => [
  ...[...posts.values()].map(({ id, author }) => `${author} wrote ${id}`),
  ...(["follows", "likes", "savedPosts", "savedSounds", "tagFollows"] as const).flatMap((kind) =>
    [...people.keys()].flatMap((name) =>
      world[kind].from(name).map(({ object }) => `${name} ${kind} ${object}`),
    ),
  ),
];

test("another person and another post change nothing that the others did", () => {
  const before = done(settle());
  // Going in at place 5 moves everybody behind it, so a draw that hung on list places would come
  // out differently and fail the test.
  profiles.splice(5, 0, { ...profiles[0]!, name: "newcomer" });
  shots[3]!.posts.unshift("newcomer: Hello from up here!");
  const after = new Set(done(settle()));
  expect(before.filter((act) => !after.has(act))).toEqual([]);
  expect(after.size).toBeGreaterThan(before.length);
});
