import { day } from "../rules";
import type { Story, World } from "../world";
import { type Profile, profiles } from "./people";
import type { Random } from "./random";
import { shots } from "./shots";

/** Stories of the last day, and for the known accounts older ones in the archive. */
export function addStories(world: World, random: Random): void {
  const stories: Omit<Story, "id">[] = [];
  const tell = ({ name, interests }: Profile, hours: number) => {
    const { medium } = random.one(shots.filter(({ topic }) => interests.includes(topic)));
    stories.push({ author: name, medium, createdAt: Date.now() - Math.round((hours * day) / 24) });
  };
  for (const profile of random.some(profiles, 26)) {
    for (let count = random.whole(1, 4); count > 0; count--) tell(profile, 0.3 + 22 * random.next());
  }
  const [sara, omid, mahsa] = profiles as [Profile, Profile, Profile];
  for (const profile of [sara, omid, mahsa]) {
    for (let count = 1; count < 24; count++) tell(profile, 24 * (count * 2 + random.next()));
  }
  tell(sara, 5);
  for (const story of stories.sort((a, b) => a.createdAt - b.createdAt)) {
    const id = world.nextId();
    world.stories.set(id, { ...story, id });
    const followers = world.follows.to(story.author).map(({ actor }) => actor);
    for (const name of random.some(followers, Math.round(followers.length * random.next()))) {
      if (name !== "sara") world.storyViews.add(name, id, story.createdAt + random.whole(1, 18) * 60_000);
    }
  }
}
