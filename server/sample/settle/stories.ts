import { chance, lastingId, one, since, whole } from "../chance";
import { day } from "../rules";
import type { Medium, Story, World } from "../world";
import { findProfile, type Profile, profiles } from "./people";
import { shots } from "./shots";

const hour = day / 24;

/** Between them, the known accounts follow all of these: each has a picture and a clip of today for them. */
const talkative = [
  ...["sara", "omid", "aylin_tabriz", "shirin_balcony", "leila_shirini", "mina_ketab"],
  ...["priya_travels", "silkroad_sam", "oliver_cats"],
];

/** Stories fill a phone's screen, as those that the app makes. */
const upright = shots.filter(({ medium }) => medium.height / medium.width > 1.7);

/** Something new of somebody's interests, as long as there is any; `suits` may ask for a clip. */
function choose({ interests }: Profile, told: Medium[], id: string, suits: (medium: Medium) => boolean) {
  const suitable = upright.filter(({ medium }) => suits(medium));
  const own = suitable.filter(({ topic }) => interests.includes(topic));
  const fresh = [own, suitable].map((all) => all.filter(({ medium }) => !told.includes(medium)));
  const choice = [...fresh, suitable].find((all) => all.length > 0)!;
  return one(choice, ({ shows }) => chance(id, shows)).medium;
}

/** Stories of the last day, and for the known accounts older ones in the archive. */
export function addStories(world: World): void {
  const stories: Story[] = [];
  const tell = (profile: Profile, story: string, hours: number, suits = (_: Medium) => true) => {
    const { name } = profile;
    const id = lastingId(name, story);
    const told = stories.filter(({ author }) => author === name).map(({ medium }) => medium);
    const medium = choose(profile, told, id, suits);
    stories.push({ id, author: name, medium, createdAt: Date.now() - Math.round(hours * hour) });
  };
  for (const name of talkative) {
    const profile = findProfile(name);
    tell(profile, "picture", 9 + 5 * chance(name, "picture"), ({ still }) => still === null);
    tell(profile, "clip", 5 + 3 * chance(name, "clip"), ({ still }) => still !== null);
  }
  for (const profile of profiles) {
    const { name } = profile;
    const count = chance(name, "has stories") < 0.42 ? whole(1, 4, name, "stories") : 0;
    for (let index = 0; index < count; index++) {
      tell(profile, `today ${index}`, 0.3 + 22 * chance(name, "story", index));
    }
  }
  const [sara, omid, mahsa, emma] = profiles as [Profile, Profile, Profile, Profile];
  for (const profile of [sara, omid, mahsa]) {
    for (let index = 1; index < 24; index++) {
      tell(profile, `archived ${index}`, 24 * (2 * index + chance(profile.name, "archived", index)));
    }
  }
  for (const story of stories.sort((a, b) => a.createdAt - b.createdAt)) world.stories.set(story.id, story);
  const known = [sara, omid, mahsa, emma].map(({ name }) => name);
  for (const name of known) watchOne(world, name);
  for (const { id, author, createdAt } of stories) {
    const appeal = chance(id, "appeals");
    for (const { actor } of world.follows.to(author)) {
      if (known.includes(actor) || chance(actor, "watches", id) > appeal) continue;
      world.storyViews.add(actor, id, since(createdAt, actor, id));
    }
  }
}

/** A known account has seen all that one person tells today, and nothing of the others. */
function watchOne(world: World, name: string): void {
  const tellers = talkative.filter((teller) => world.follows.has(name, teller));
  const watched = one(tellers, (teller) => chance(name, "watches", teller));
  for (const { id, author, createdAt } of world.stories.values()) {
    if (author === watched) world.storyViews.add(name, id, since(createdAt, name, id));
  }
}
