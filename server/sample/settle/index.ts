/*
 * Builds a whole world in steps whose order counts: follows need the people, reposts are drawn
 * from an author's followers, and reactions and the audience go through the posts that are there
 * by then.
 */
import { sounds } from "../library";
import { day } from "../rules";
import { World } from "../world";
import { addAudience } from "./audience";
import { addChats } from "./chats";
import { addFollows, addPeople } from "./people";
import { addPosts } from "./posts";
import { addReactions } from "./reactions";
import { addStories } from "./stories";

/** A new network with its people and what they did in the last weeks. */
export function settle(): World {
  const world = new World();
  addPeople(world);
  addFollows(world);
  for (const [index, sound] of sounds.entries()) {
    // The first sound is added now, the next three days ago, and so on.
    world.sounds.set(sound.id, { ...sound, addedAt: Date.now() - index * 3 * day });
  }
  addPosts(world);
  addReactions(world);
  addAudience(world);
  addStories(world);
  addChats(world);
  return world;
}
