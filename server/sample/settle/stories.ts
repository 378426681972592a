import { library } from "../library";
import { day } from "../rules";
import type { Story, World } from "../world";
import { profiles } from "./people";
import type { Random } from "./random";

/** Stories of the last day, and for the known accounts older ones in the archive. */
export function addStories(world: World, random: Random): void {
  const stories: Omit<Story, "id">[] = [];
  const tell = (author: string, hours: number) => {
    stories.push({
      author,
      medium: random.one(library.shots),
      createdAt: Date.now() - Math.round((hours * day) / 24),
    });
  };
  for (const { name } of random.some(profiles, 26)) {
    for (let count = random.whole(1, 4); count > 0; count--) tell(name, 0.3 + 22 * random.next());
  }
  for (const name of ["sara", "omid", "mahsa.k"]) {
    for (let count = 1; count < 24; count++) tell(name, 24 * (count * 2 + random.next()));
  }
  tell("sara", 5);
  for (const story of stories.sort((a, b) => a.createdAt - b.createdAt)) {
    const id = world.nextId();
    world.stories.set(id, { ...story, id });
    const followers = world.follows.to(story.author).map(({ actor }) => actor);
    for (const name of random.some(followers, Math.round(followers.length * random.next()))) {
      if (name !== "sara") world.storyViews.add(name, id, story.createdAt + random.whole(1, 18) * 60_000);
    }
  }
}
