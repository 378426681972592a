/*
 * Builds the reply for a story and for lists of them, using the page and media views that posts
 * use too.
 */
import type { Reader } from "../access";
import { day } from "../rules";
import type { Story } from "../world";
import { api, wrapped } from "./links";
import { mediaView } from "./media";
import { pageView } from "./page";

/**
 * The time of the reader's view is null if there is none or nobody is signed in. Seeing a story
 * again keeps the first tie, so the count is of viewers, not views.
 */
export const storyView = (reader: Reader, story: Story) => ({
  storyId: story.id,
  staticStoryMetadata: {
    page: pageView(reader, story.author),
    creationTimestamp: story.createdAt,
    updateTimestamp: story.createdAt,
    expirationTimestamp: story.createdAt + day,
    lastSeen: reader.world.storyViews.find(reader.person?.name, story.id)?.at ?? null,
    contentType: story.medium.still ? "VIDEO" : "PICTURE",
    contents: mediaView(reader, story.id, [story.medium]),
    contentCount: 1,
    musics: wrapped([]),
    repost: false,
    links: [],
  },
  dynamicStoryMetadata: { seenCount: reader.world.storyViews.countTo(story.id) },
  links: [api("self", "story/get_story/", story.id)],
});

export const storiesView = (reader: Reader, stories: Story[]) =>
  wrapped(stories.map((story) => storyView(reader, story)));
