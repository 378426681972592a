import { afterEach, beforeAll, expect, test, vi } from "vitest";
import { storyMade } from "~/data/posts/made-posts";
import { startSession } from "~/data/session/session";
import { stories } from "~/data/stories/stories";
import { StoryMetadata } from "~/data/stories/story";
import { connectToSampleNetwork, loseRequest, type Pass, signIn } from "../../../tests/network";
import { StoryWall } from "./story-wall";

let answer = (pass: Pass) => pass();
let wall: StoryWall;

beforeAll(async () => {
  connectToSampleNetwork(({ url }, pass) => (url.includes("active_stories") ? answer(pass) : pass()));
  await startSession();
  await signIn(1);
});
afterEach(() => wall.close());

const pages = () => wall.loading.state.value.value!;
const authors = () => pages().map(([first]) => first!.staticStoryMetadata!.page!.pageId);

async function load(): Promise<void> {
  wall = new StoryWall();
  wall.start();
  await vi.waitFor(() => expect(wall.loading.state.value.value).not.toBeNull());
}

function make(storyId: string): void {
  const page = { pageId: "sara", links: [] };
  storyMade.set(StoryMetadata.fromJson({ storyId, staticStoryMetadata: { page, links: [] }, links: [] }));
}

test("a new story stands with the own ones, also where the list was on its way", async () => {
  await load();
  make("first");
  expect(pages()[0]!.at(-1)!.storyId).toBe("first");

  answer = async (pass) => {
    const reply = await pass();
    make("second");
    return reply;
  };
  await wall.loading.refresh();
  expect(pages()[0]!.at(-1)!.storyId).toBe("second");

  answer = async () => {
    make("third");
    return loseRequest();
  };
  await wall.loading.refresh();
  expect(pages()[0]!.at(-1)!.storyId).toBe("third");
  answer = (pass) => pass();
});

test("stories that couldn't be loaded come with the connection", async () => {
  answer = loseRequest;
  wall = new StoryWall();
  wall.start();
  await vi.waitFor(() => expect(wall.loading.state.value.failure).not.toBeNull());
  answer = (pass) => pass();
  dispatchEvent(new Event("online"));
  await vi.waitFor(() => expect(pages().length).toBeGreaterThan(0));
});

test("who has been watched to the end goes behind those with something new", async () => {
  await load();
  const [own, watched, ...others] = authors();
  await stories.markSeen(pages()[1]!.at(-1)!);
  wall.sort();
  const isBehind = (name: string | null) => authors().indexOf(watched!) > authors().indexOf(name);
  expect(authors()[0]).toBe(own);
  expect(others.slice(0, 3).every(isBehind)).toBe(true);
});
