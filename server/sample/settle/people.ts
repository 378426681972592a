/*
 * Turns the profiles into people of the world and then lets them follow each other. addPeople has
 * to run before addFollows, which looks up each follower in world.people. The draws are keyed by
 * names, not by places in the list.
 */
import { addFollow, reward } from "../acts";
import { chance, since, whole } from "../chance";
import { shippedFile } from "../library";
import { newPerson } from "../new-person";
import { day } from "../rules";
import people from "../texts/people.json";
import type { World } from "../world";

export type Profile = (typeof people)[number] & {
  region?: string;
  avatar?: string;
  private?: boolean;
  quiet?: boolean;
};
export const profiles: Profile[] = people;

/**
 * Throws when no profile has exactly this name, so a misspelt author in the texts stops the
 * settling at once.
 */
export function findProfile(name: string): Profile {
  const profile = profiles.find((known) => known.name === name);
  if (!profile) throw new Error(`Nobody in texts/people.json is called "${name}".`);
  return profile;
}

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
      avatar: profile.avatar ? shippedFile(`avatars/${profile.avatar}.webp`) : null,
      isPublic: !profile.private,
      otherFollowers: followers,
      source: profile.source ?? null,
      originalFollowers: profile.originalFollowers ?? null,
    });
    world.people.set(name, person);
    // The count is drawn once, before the first turn. Each turn then draws its own day, so two
    // rewards may fall on the same one.
    for (let turn = whole(0, 40, name, "turns the wheel"); turn > 0; turn--) {
      reward(person, "DAILY", 15, Date.now() - whole(1, 60, name, "turn", turn) * day);
    }
  }
}

/** Whom the known accounts follow is fixed, so that their feeds have a known length. */
const followed: Record<string, string[]> = {
  "mahsa.k": ["sara", "shirin_balcony", "leila_shirini", "mina_ketab", "aylin_tabriz"],
  emma: ["priya_travels", "silkroad_sam", "oliver_cats"],
};

/** People follow those who speak their language and share an interest, and a few others. */
export function addFollows(world: World): void {
  const add = (one: string, other: string) =>
    addFollow(world, world.people.get(one)!, other, since(Date.now() - 300 * day, one, "followed", other));
  for (const { name, language, interests } of profiles) {
    const eagerness = name === "sara" ? 0.35 : 0.1 + 0.2 * chance(name, "is eager");
    const likes = (other: Profile) => {
      const shared = other.interests.filter((interest) => interests.includes(interest)).length;
      const closeness = 0.5 + shared + (other.language === language ? 1 : 0);
      // With an eagerness of 0.2, one shared interest and the same language, closeness is 2.5 and
      // half of such people are followed. With nothing in common it is 0.5, which still leaves 10
      // in 100.
      return chance(name, "follows", other.name) < eagerness * closeness;
    };
    const open = profiles.filter((other) => !other.private && !other.quiet && other.name !== name);
    // A list in `followed` replaces the draw altogether, and the filter for private and quiet
    // profiles does not apply to it.
    for (const other of followed[name] ?? open.filter(likes).map((profile) => profile.name)) add(name, other);
  }
  for (const name of ["sara", "shirin_balcony", "leila_shirini", "mina_ketab", "negin.vet"]) {
    add(name, "mahsa.k");
  }
  // These only ask: they are entered as requests and not as follows.
  for (const name of ["dorsa", "abbas.naderi", "golnar.g", "oliver_cats"]) {
    world.requests.add(name, "mahsa.k", since(Date.now() - 3 * day, name, "asked"));
  }
}
