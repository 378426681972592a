import { beforeAll, expect, test } from "vitest";
import { refused } from "~/core/outcome";
import { api } from "~/core/server-address";
import { connectToSampleNetwork } from "../../../tests/network";
import { startSession } from "../session/session";
import { excludedPosts } from "./explore-store";
import { homeFeedUrl, keptHomeFeed, loadHomeFeed } from "./home-feed";
import { loadFreshPosts } from "./load-posts";

let status = 200;
let name = "";
const sent: unknown[] = [];

beforeAll(async () => {
  connectToSampleNetwork(async (request) => {
    if (request.method === "POST") sent.push(await request.json());
    return Response.json({ name, links: [] }, { status });
  });
  await startSession();
});

test("the home feed's beginning is kept, and no further page", async () => {
  name = "first";
  await loadHomeFeed(homeFeedUrl());
  name = "further";
  await loadHomeFeed(`${homeFeedUrl()}?nextToken=2`);
  expect(await keptHomeFeed()).toMatchObject({ name: "first" });
});

test("posts to leave out are forgotten once the server knows them, but not those that came meanwhile", async () => {
  const load = () => loadFreshPosts(api`explore/get_hottest_contents/last_day`);
  excludedPosts.add("1", "2");
  status = 404;
  expect(await load()).toEqual(refused(404));
  status = 200;
  const loading = load();
  excludedPosts.add("2", "3");
  expect(await loading).toMatchObject({ value: { posts: [], body: expect.stringContaining('"links":[]') } });
  // An empty list is asked for once more, with all that was left out.
  expect(sent).toEqual([{ postIds: ["1", "2"] }, { postIds: ["1", "2"] }, { postIds: [] }]);
  expect(excludedPosts.get()).toEqual(["3"]);
});
