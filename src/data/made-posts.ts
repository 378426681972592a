import { Notifier } from "~/core/notifier";
import { feedsRepository } from "./api/feeds-repository";
import type { ContentMetadata } from "./models/post";
import type { StoryMetadata } from "./models/story";
import { posts } from "./posts";

/** Told of every post that the user makes on this device: a new one or a repost. Lists put it first. */
export const postMade = new Notifier<ContentMetadata | null>(null);

/** The same for stories. */
export const storyMade = new Notifier<StoryMetadata | null>(null);

/** Repeats somebody's post on the user's own page. */
export async function repost(postId: string): Promise<boolean> {
  const made = await feedsRepository.rePost(postId);
  if (!made) return false;
  posts.add([made]);
  posts.change(postId, ({ repostCount }) => ({ repostCount: repostCount + 1 }));
  postMade.set(made);
  return true;
}
