import { library } from "../library";
import { day, reward } from "../rules";
import type { Activity, World } from "../world";
import { addChats } from "./chats";
import { addFollows, addPeople } from "./people";
import { addPosts, addReactions } from "./posts";
import { Random } from "./random";
import { addStories } from "./stories";

/** Fills a new network with people and what they did in the last weeks. */
export function settle(world: World): void {
  const random = new Random(1);
  addPeople(world);
  addFollows(world, random);
  for (const [index, sound] of library.sounds.entries()) {
    world.sounds.set(sound.id, { ...sound, addedAt: Date.now() - index * 3 * day });
  }
  addPosts(world, random);
  addReactions(world, random);
  addStories(world, random);
  addChats(world, random);
  lookBack(world, random);
}

/** Writes down what people earned by all this, and what they were told of. */
function lookBack(world: World, random: Random): void {
  for (const person of world.people.values()) {
    const { name, points } = person;
    const told: Activity[] = [];
    const earn = (act: keyof typeof points, times: number[], each: number) => {
      reward(person, act, 0);
      points[act].total += each * times.length;
      points[act].weekly += each * times.filter((at) => at > Date.now() - 7 * day).length;
    };
    const posts = [...world.posts.values()].filter(({ author }) => author === name);
    earn(
      "POST",
      posts.map(({ createdAt }) => createdAt),
      10,
    );
    earn(
      "LIKE",
      world.likes.from(name).map(({ at }) => at),
      1,
    );
    earn(
      "FOLLOW",
      world.follows.from(name).map(({ at }) => at),
      1,
    );
    const turns = Array.from({ length: random.whole(0, 40) }, () => Date.now() - random.whole(1, 60) * day);
    earn("DAILY", turns, 15);

    for (const { actor, at } of world.follows.to(name))
      told.push({ type: "FOLLOW", actor, post: null, body: "", at });
    for (const post of posts) {
      for (const { actor, at } of world.likes.to(post.id)) {
        told.push({ type: "LIKE", actor, post: post.id, body: "", at });
      }
      for (const { author, text, at } of post.comments) {
        told.push({ type: "COMMENT", actor: author, post: post.id, body: text, at });
      }
    }
    world.activities.set(name, told.sort((a, b) => b.at - a.at).slice(0, 80));
  }
}
