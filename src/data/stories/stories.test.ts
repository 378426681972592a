import { beforeAll, expect, test } from "vitest";
import { done, refused } from "~/core/outcome";
import { PagedList } from "~/core/paged-list";
import { connectToSampleNetwork, loseAnswer, type Pass, signIn } from "../../../tests/network";
import { startSession } from "../session/session";
import { stories } from "./stories";
import { StoryMetadata } from "./story";
import { storyPicture } from "./story-picture";

/** What becomes of a deletion. */
let remove = (pass: Pass) => pass();

beforeAll(async () => {
  connectToSampleNetwork(({ url }, pass) => (url.includes("delete_story") ? remove(pass) : pass()));
  await startSession();
  await signIn(1);
});

async function activeStories() {
  const active = await stories.active();
  if (!active.ok) throw new Error("The stories can't be loaded.");
  return active.value.flat();
}

test("a story counts as seen from then on, also on the server", async () => {
  const story = (await activeStories()).find((story) => !stories.isOwn(story) && !stories.isSeen(story))!;
  expect(await stories.markSeen(story)).toEqual(done);
  expect(stories.isSeen(story)).toBe(true);
  const again = (await activeStories()).find(({ storyId }) => storyId === story.storyId);
  expect(again?.staticStoryMetadata?.lastSeen).toBeGreaterThan(0);
});

test("a page has something new until its last story is seen, whatever became of the others", () => {
  const told = (storyId: string, lastSeen?: number) =>
    StoryMetadata.fromJson({ storyId, staticStoryMetadata: { lastSeen, links: [] }, links: [] })!;
  expect(stories.areSeen([told("first", 3), told("last")])).toBe(false);
  expect(stories.areSeen([told("first"), told("last", 3)])).toBe(true);
});

test("only its author learns who has seen a story, and deletes it, also where the answer is lost", async () => {
  const others = (await activeStories()).find((story) => !stories.isOwn(story))!;
  expect(await stories.remove(others.storyId!)).toEqual(refused(400));
  expect(stories.isDeleted(others)).toBe(false);

  const story = (await activeStories()).find(stories.isOwn)!;
  const storyId = story.storyId!;
  let count = 0;
  const viewers = new PagedList(stories.viewersOf(storyId, (told) => (count = told)));
  expect(await viewers.refresh()).toEqual(done);
  expect(viewers.state.value.items).not.toEqual([]);
  expect(count).toBeGreaterThan(0);

  remove = loseAnswer;
  expect(await stories.remove(storyId)).toEqual(done);
  expect(stories.isDeleted(story)).toBe(true);
  expect(await viewers.refresh()).toEqual(refused(404));
});

test("a story that begins with a video is shown by the video's still, whatever else it holds", () => {
  const linksTo = (href: string) => [{ rel: "low", href }];
  const thumbnail = { displayWidth: 9.5, displayHeight: 16.5, links: linksTo("/still.jpg") };
  const video = { contentType: "VIDEO", thumbnail, links: linksTo("/video.mp4") };
  const staticStoryMetadata = { contentType: "ALBUM", contents: { content: [video] }, links: [] };
  const story = StoryMetadata.fromJson({ storyId: "1", staticStoryMetadata, links: [] })!;
  expect(storyPicture(story)).toBe("/still.jpg");
});

test("stories that have run out are archived", async () => {
  const archived = new PagedList(stories.archived());
  await archived.refresh();
  await archived.loadMore();
  expect(archived.state.value.items.length).toBeGreaterThan(18);
});
