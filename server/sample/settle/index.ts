import { sounds } from "../library";
import { day } from "../rules";
import type { Activity, Reward, World } from "../world";
import { addChats } from "./chats";
import { addFollows, addPeople } from "./people";
import { addPosts } from "./posts";
import { Random } from "./random";
import { addReactions } from "./reactions";
import { addStories } from "./stories";

/** Fills a new network with people and what they did in the last weeks. */
export function settle(world: World): void {
  const random = new Random(1);
  addPeople(world);
  addFollows(world, random);
  for (const [index, sound] of sounds.entries()) {
    world.sounds.set(sound.id, { ...sound, addedAt: Date.now() - index * 3 * day });
  }
  addPosts(world, random);
  addReactions(world, random);
  addStories(world, random);
  addChats(world, random);
  lookBack(world, random);
}

/** Writes down what people earned by all this, and what they were told of it. */
function lookBack(world: World, random: Random): void {
  const told = new Map([...world.people.keys()].map((name) => [name, [] as Activity[]]));
  const note = (name: string, activity: Activity) => {
    if (activity.actor !== name) told.get(name)!.push(activity);
  };
  const lastWeek = Date.now() - 7 * day;
  const earn = (name: string, act: Reward, points: number, at: number) => {
    const earned = world.people.get(name)!.points[act];
    earned.total += points;
    if (at > lastWeek) earned.weekly += points;
  };
  for (const name of world.people.keys()) {
    for (const { actor, at } of world.follows.to(name)) {
      earn(actor, "FOLLOW", 1, at);
      note(name, { type: "FOLLOW", actor, post: null, body: "", at });
    }
    for (let turns = random.whole(0, 40); turns > 0; turns--) {
      earn(name, "DAILY", 15, Date.now() - random.whole(1, 60) * day);
    }
  }
  for (const { id: post, author, title, createdAt, comments } of world.posts.values()) {
    earn(author, "POST", 10, createdAt);
    for (const { name } of world.peopleIn(title)) {
      note(name, { type: "MENTION_POST", actor: author, post, body: title, at: createdAt });
    }
    for (const { actor, at } of world.likes.to(post)) {
      earn(actor, "LIKE", 1, at);
      note(author, { type: "LIKE", actor, post, body: "", at });
    }
    for (const { author: actor, text: body, at } of comments) {
      earn(actor, "COMMENT", 2, at);
      note(author, { type: "COMMENT", actor, post, body, at });
      for (const { name } of world.peopleIn(body)) {
        note(name, { type: "MENTION_COMMENT", actor, post, body, at });
      }
    }
  }
  for (const [name, activities] of told) {
    world.activities.set(name, activities.sort((a, b) => b.at - a.at).slice(0, 80));
  }
}
