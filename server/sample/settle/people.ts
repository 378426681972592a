import { avatars } from "../library";
import { newPerson } from "../new-person";
import { day } from "../rules";
import people from "../texts/people.json";
import type { World } from "../world";
import type { Random } from "./random";

export type Profile = (typeof people)[number] & {
  region?: string;
  avatar?: string;
  private?: boolean;
  seller?: boolean;
  quiet?: boolean;
};
export const profiles: Profile[] = people;

/** Moves people in. The first in the list have the numbers +98 912 000 0001 and up. */
export function addPeople(world: World): void {
  for (const [index, profile] of profiles.entries()) {
    const { name, title, info, followers } = profile;
    const person = newPerson({
      ...{ name, title, info },
      mobile: `+98912000${String(index + 1).padStart(4, "0")}`,
      email: profile.email ?? "",
      address: profile.address ?? "",
      language: profile.language === "fa" ? "fa" : "en",
      avatar: avatars.get(profile.avatar ?? "") ?? null,
      isPublic: !profile.private,
      otherFollowers: followers,
      source: profile.source ?? null,
      originalFollowers: profile.originalFollowers ?? null,
    });
    world.people.set(name, person);
  }
}

/** Whom the known accounts follow is fixed, so that their feeds have a known length. */
const followed: Record<string, string[]> = {
  "mahsa.k": ["sara", "shirin_balcony", "leila_shirini", "mina_ketab", "aylin_tabriz"],
  emma: ["priya_travels", "silkroad_sam", "oliver_cats"],
};

/** People follow those who speak their language and share an interest, and a few others. */
export function addFollows(world: World, random: Random): void {
  const open = profiles.filter((profile) => !profile.private);
  for (const one of profiles) {
    const closeness = (other: Profile) =>
      (other.language === one.language ? 2 : 0) +
      other.interests.filter((interest) => one.interests.includes(interest)).length +
      2 * random.next();
    const byCloseness = open
      .filter((other) => other !== one && !other.quiet)
      .map((other) => ({ name: other.name, closeness: closeness(other) }))
      .sort((a, b) => b.closeness - a.closeness);
    const count = one.name === "sara" ? 34 : random.whole(8, 26);
    const names = followed[one.name] ?? byCloseness.slice(0, count).map(({ name }) => name);
    for (const name of names) world.follows.add(one.name, name, Date.now() - random.whole(1, 300) * day);
  }
  for (const name of ["sara", "shirin_balcony", "leila_shirini", "mina_ketab", "negin.vet"]) {
    world.follows.add(name, "mahsa.k", Date.now() - random.whole(20, 200) * day);
  }
  for (const name of ["dorsa", "abbas.naderi", "golnar.g", "oliver_cats"]) {
    world.requests.add(name, "mahsa.k", Date.now() - random.whole(1, 70) * (day / 24));
  }
}
