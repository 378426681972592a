import { Notifier } from "~/core/notifier";
import type { StoryMetadata } from "../stories/story";
import type { Post } from "./post";

/** Told of every post that the user makes on this device: a new one or a repost. Lists put it first. */
export const postMade = new Notifier<Post | null>(null);

/** The same for stories. */
export const storyMade = new Notifier<StoryMetadata | null>(null);
