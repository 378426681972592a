import { beforeAll, expect, test } from "vitest";
import { done, refused } from "~/core/outcome";
import { PagedList } from "~/core/paged-list";
import { connectToSampleNetwork, signIn } from "../../../tests/network";
import { startSession } from "../account/session";
import { stories } from "./stories";

beforeAll(async () => {
  connectToSampleNetwork();
  await startSession();
  await signIn(2);
});

/** The story that a page has up now. */
async function storyOf(name: string): Promise<string | null | undefined> {
  const active = await stories.active();
  const groups = active.ok ? active.value : [];
  const group = groups.find(({ pageResource }) => pageResource?.pageId === name);
  return group?.storyMetadataResources?.content[0]?.storyId;
}

test("whoever sees a story is among its viewers, until it is deleted", async () => {
  const storyId = (await storyOf("sara"))!;
  expect(await stories.markSeen(storyId)).toEqual(done);
  expect(await stories.remove(storyId)).toEqual(refused(400));

  await signIn(1);
  let count = 0;
  const viewers = new PagedList(stories.viewersOf(storyId, (told) => (count = told)));
  expect(await viewers.refresh()).toEqual(done);
  expect(viewers.state.value.items.map(({ pageId }) => pageId)).toContain("omid");
  expect(count).toBeGreaterThan(0);

  for (const _ of ["once", "again"]) expect(await stories.remove(storyId)).toEqual(done);
  expect(await stories.load(storyId)).toEqual(refused(404));
  expect(await viewers.refresh()).toEqual(refused(404));
});

test("stories that have run out are archived", async () => {
  const archived = new PagedList(stories.archived());
  await archived.refresh();
  await archived.loadMore();
  expect(archived.state.value.items.length).toBeGreaterThan(18);
});
