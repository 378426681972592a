import { chance, lastingId, one, since, whole } from "../chance";
import { day } from "../rules";
import type { Story, World } from "../world";
import { type Profile, profiles } from "./people";
import { shots } from "./shots";

const hour = day / 24;

/** Stories of the last day, and for the known accounts older ones in the archive. */
export function addStories(world: World): void {
  const stories: Story[] = [];
  const tell = ({ name, interests }: Profile, story: string, hours: number) => {
    const id = lastingId(name, story);
    const { medium } = one(
      shots.filter(({ topic }) => interests.includes(topic)),
      ({ shows }) => chance(id, shows),
    );
    stories.push({ id, author: name, medium, createdAt: Date.now() - Math.round(hours * hour) });
  };
  for (const profile of profiles) {
    const { name } = profile;
    const count = chance(name, "has stories") < 0.42 ? whole(1, 4, name, "stories") : 0;
    for (let index = 0; index < count; index++) {
      tell(profile, `today ${index}`, 0.3 + 22 * chance(name, "story", index));
    }
  }
  const [sara, omid, mahsa] = profiles as [Profile, Profile, Profile];
  tell(sara, "now", 5);
  for (const profile of [sara, omid, mahsa]) {
    for (let index = 1; index < 24; index++) {
      tell(profile, `archived ${index}`, 24 * (2 * index + chance(profile.name, "archived", index)));
    }
  }
  for (const story of stories.sort((a, b) => a.createdAt - b.createdAt)) {
    world.stories.set(story.id, story);
    const appeal = chance(story.id, "appeals");
    for (const { actor } of world.follows.to(story.author)) {
      if (actor === "sara" || chance(actor, "watches", story.id) > appeal) continue;
      world.storyViews.add(actor, story.id, since(story.createdAt, actor, story.id));
    }
  }
}
