import { library } from "../library";
import { day } from "../rules";
import type { Activity, World } from "../world";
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
  for (const [index, sound] of library.sounds.entries()) {
    world.sounds.set(sound.id, { ...sound, addedAt: Date.now() - index * 3 * day });
  }
  addPosts(world, random);
  addReactions(world, random);
  addStories(world, random);
  addChats(world, random);
  addActivities(world);
  addPoints(world, random);
}

/** Writes down what people were told of all this. */
function addActivities(world: World): void {
  const told = new Map([...world.people.keys()].map((name) => [name, [] as Activity[]]));
  const note = (name: string, activity: Activity) => {
    if (activity.actor !== name) told.get(name)!.push(activity);
  };
  for (const name of world.people.keys()) {
    for (const { actor, at } of world.follows.to(name)) {
      note(name, { type: "FOLLOW", actor, post: null, body: "", at });
    }
  }
  for (const { id: post, author, title, createdAt, comments } of world.posts.values()) {
    for (const { actor, at } of world.likes.to(post))
      note(author, { type: "LIKE", actor, post, body: "", at });
    for (const { name } of world.peopleIn(title)) {
      note(name, { type: "MENTION_POST", actor: author, post, body: title, at: createdAt });
    }
    for (const { author: actor, text: body, at } of comments) {
      note(author, { type: "COMMENT", actor, post, body, at });
      for (const { name } of world.peopleIn(body))
        note(name, { type: "MENTION_COMMENT", actor, post, body, at });
    }
  }
  for (const [name, activities] of told) {
    world.activities.set(name, activities.sort((a, b) => b.at - a.at).slice(0, 80));
  }
}

/** Adds up what people earned. */
function addPoints(world: World, random: Random): void {
  const posts = [...world.posts.values()];
  for (const { name, points } of world.people.values()) {
    const turns = Array.from({ length: random.whole(0, 40) }, () => Date.now() - random.whole(1, 60) * day);
    const times = {
      POST: posts.filter(({ author }) => author === name).map(({ createdAt }) => createdAt),
      LIKE: world.likes.from(name).map(({ at }) => at),
      FOLLOW: world.follows.from(name).map(({ at }) => at),
      COMMENT: posts
        .flatMap(({ comments }) => comments.filter(({ author }) => author === name))
        .map(({ at }) => at),
      DAILY: turns,
    };
    for (const [act, each] of [
      ["POST", 10],
      ["LIKE", 1],
      ["FOLLOW", 1],
      ["COMMENT", 2],
      ["DAILY", 15],
    ] as const) {
      const lately = times[act].filter((at) => at > Date.now() - 7 * day);
      points[act] = { total: each * times[act].length, weekly: each * lately.length };
    }
  }
}
