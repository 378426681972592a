/*
 * Adds private accounts, one for each pairing of a first and a family name within a language, and
 * lets them like striking posts of public authors. It goes through the posts that are already in
 * the world, so they must be there first.
 */
import { addLike } from "../acts";
import { chance, since } from "../chance";
import { newPerson } from "../new-person";
import { isStriking } from "../opening";
import audience from "../texts/audience.json";
import type { Person, World } from "../world";

/** The numbers of those who only watch begin here. */
const firstNumber = 989_190_000_000;

/** Moves in many who post nothing, and like what strikes the eye. */
export function addAudience(world: World): void {
  const watchers = (["fa", "en"] as const).flatMap((language) => {
    const { first, last } = audience[language];
    return first.flatMap(([name, title]) =>
      last.map(([family, familyTitle]) => ({
        language,
        name: `${name}.${family}`,
        title: `${title} ${familyTitle}`,
      })),
    );
  });
  // The index runs on across both languages, so no two of these people share a number.
  const people = watchers.map(
    (known, index): Person => newPerson({ ...known, mobile: `+${firstNumber + index}`, isPublic: false }),
  );
  for (const person of people) world.people.set(person.name, person);
  for (const post of world.posts.values()) {
    const author = world.people.get(post.author)!;
    if (!author.isPublic || !isStriking(post)) continue;
    const appeal = 0.2 + 0.7 * chance(post.id, "strikes");
    for (const person of people) {
      // At an appeal of 0.6, about 60 in 100 who share the author's language like the post, and 10
      // in 100 of the others.
      const reach = person.language === author.language ? appeal : appeal / 6;
      if (chance(person.name, "likes", post.id) < reach) {
        addLike(world, person, post, since(post.createdAt, person.name, post.id));
      }
    }
  }
}
