import { beforeAll, expect, test, vi } from "vitest";
import { ApiUrl } from "~/core/api-url";
import { feedsRepository } from "~/data/api/feeds-repository";
import type { ContentMetadata } from "~/data/models/post";
import { startSession } from "~/data/session";
import { connectToSampleNetwork, signIn } from "../../../tests/network";
import { createPostList, type PostListSource } from "./create-post-list";

let isConnected = true;
let post: ContentMetadata;

beforeAll(async () => {
  connectToSampleNetwork(() => {
    if (!isConnected) throw new TypeError("No connection.");
    return undefined;
  });
  await startSession();
  await signIn(1);
  [post] = (await feedsRepository.getPostsApi(ApiUrl.feed()))!.contentMetadataList as [ContentMetadata];
});

const rested = (type: string) => expect.objectContaining({ type, busy: null });

test.each<[what: string, source: PostListSource]>([
  ["a page's posts", { parentEnvType: "PAGE_RECENT", envObject: "omid", page: ApiUrl.profile("omid") }],
  ["saved posts", { parentEnvType: "SAVED_POSTS", page: ApiUrl.getSavePostUrl() }],
  ["found posts", { parentEnvType: "SEARCH_POST", envObject: "شب", page: ApiUrl.searchPostsUrl() }],
])("%s go on where the list from which they were opened ends", async (_, source) => {
  const list = createPostList({ ...source, contentMetaData: [post] });
  expect(list.state).toMatchObject({ type: "Loaded", items: [post], hasMore: true });
  list.add({ type: "LoadMore" });
  await vi.waitFor(() => expect(list.state).toEqual(rested("Loaded")));
  expect(list.state.items.length).toBeGreaterThan(1);
  expect(list.state.items[0]).toBe(post);
});

test.each<[what: string, source: () => PostListSource]>([
  ["tapped in explore", () => ({ parentEnvType: "TOPIC_DAY", contentMetaData: [post] })],
  ["opened by a link", () => ({ parentEnvType: "URL", page: ApiUrl.getMetadata(post.postId) })],
])("a post %s is followed by similar ones, none of them twice", async (_, source) => {
  const list = createPostList(source());
  await vi.waitFor(() => expect(list.state).toEqual(rested("Loaded")));
  expect(list.state.items).toMatchObject([{ postId: post.postId }]);
  for (const length of [1, 19]) {
    expect(list.state.items).toHaveLength(length);
    list.add({ type: "LoadMore" });
    await vi.waitFor(() => expect(list.state).toEqual(rested("Loaded")));
  }
  const ids = list.state.items.map(({ postId }) => postId);
  expect(ids.length).toBeGreaterThan(19);
  expect(new Set(ids).size).toBe(ids.length);
});

test("a link to a post that is gone leads to an empty list, one without a connection can be tried again", async () => {
  const gone = createPostList({ parentEnvType: "URL", page: ApiUrl.getMetadata("0") });
  await vi.waitFor(() => expect(gone.state).toMatchObject({ type: "Loaded", items: [] }));

  isConnected = false;
  const list = createPostList({ parentEnvType: "ACTIVITY", page: ApiUrl.getMetadata(post.postId) });
  await vi.waitFor(() => expect(list.state.type).toBe("Retry"));
  isConnected = true;
  list.add({ type: "Fetch" });
  await vi.waitFor(() => expect(list.state).toMatchObject({ items: [{ postId: post.postId }] }));
});
