import { beforeAll, expect, test } from "vitest";
import { filterBlockedPage, filterBlockedPageAndPost } from "../content-filter";
import { Page } from "../models/page";
import { ContentMetadata, StaticMetadata } from "../models/post";
import { startSession } from "../session";
import { deleteAllExplorePages, excludedPosts, explorePages, forYouPages } from "./explore-store";
import { hintIsDue, hintWasShown } from "./hints";
import { reportedPosts } from "./interaction-sets";
import { getFilterDuration, putFilterDuration } from "./publish-store";
import { searchHistory } from "./search-history";

beforeAll(startSession);
const page = (name: string) => JSON.stringify({ name, links: [] });

test("searches are remembered: five of them, newest first, each once", () => {
  for (const term of ["a", "b", "c", "d", "e", "f", "", "c"]) searchHistory.add("hashtags", term);
  expect(searchHistory.get("hashtags")).toEqual(["#f", "#e", "#d", "#c", "#b"]);
  expect(searchHistory.get("posts")).toEqual([]);
});

test.each(["cultural", "singleView"] as const)(
  "the hint %s is due once, and leaves the others due",
  (hint) => {
    expect(hintIsDue(hint)).toBe(true);
    hintWasShown(hint);
    expect([hintIsDue(hint), hintIsDue("gallery"), hintIsDue("touchMagic")]).toEqual([false, true, true]);
  },
);

test("each list of the explore tab keeps its own pages, and all go together", async () => {
  const week = explorePages("همه", "last_week", "Trending");
  week.add(page("one"));
  week.add("not JSON");
  week.add(page("two"));
  forYouPages.start(page("for you"));
  expect((await week.get()).map(({ name }) => name)).toEqual(["one", "two"]);
  expect(await explorePages("همه", "last_day", "Trending").get()).toEqual([]);
  deleteAllExplorePages();
  expect([await week.get(), await forYouPages.get()]).toMatchObject([[], [{ name: "for you" }]]);
});

test("a filter's newest duration counts, and an unknown filter runs for a second", () => {
  putFilterDuration("warm", 3.5);
  putFilterDuration("warm", 4);
  expect([getFilterDuration("warm"), getFilterDuration("constructor")]).toEqual([4, 1]);
});

test("reported posts and those of blocked pages are hidden here and left out by the server", () => {
  const post = (postId: string, hasBlockedByUser: boolean) =>
    ContentMetadata.create({
      postId,
      staticMetadata: StaticMetadata.create({ page: Page.create({ hasBlockedByUser }) }),
    });
  const posts = [ContentMetadata.create({ postId: "1" }), post("2", false), post("3", true), post("4", true)];
  const ids = (shown: ContentMetadata[]) => shown.map(({ postId }) => postId);
  reportedPosts.add("2");
  reportedPosts.add("4");
  expect(ids(filterBlockedPage(posts))).toEqual(["1", "3"]);
  expect(ids(filterBlockedPageAndPost(posts))).toEqual(["1"]);
  expect(excludedPosts.get()).toEqual(["2", "4", "3"]);
});
