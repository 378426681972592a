import { beforeAll, expect, test } from "vitest";
import { reportedPosts } from "../account/interaction-sets";
import { Page } from "../people/page";
import { filterBlockedPage, filterBlockedPageAndPost } from "../posts/content-filter";
import { deleteAllExplorePages, excludedPosts, explorePages, forYouPages } from "../posts/explore-store";
import { Post, StaticMetadata } from "../posts/post";
import { startSession } from "../session/session";
import { hintIsDue, hintWasShown } from "../settings/hints";

beforeAll(startSession);
const page = (name: string) => JSON.stringify({ name, links: [] });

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
  const names = Array.from({ length: 8 }, (_, index) => `page ${index + 1}`);
  week.start(page("old"));
  week.add(page("older"));
  week.start(page(names[0]!));
  week.add("not JSON");
  for (const name of names.slice(1)) week.add(page(name));
  forYouPages.start(page("for you"));
  expect((await week.get()).map(({ name }) => name)).toEqual(names);
  expect(await explorePages("همه", "last_day", "Trending").get()).toEqual([]);
  deleteAllExplorePages();
  expect([await week.get(), await forYouPages.get()]).toMatchObject([[], [{ name: "for you" }]]);
});

test("reported posts and those of blocked pages are hidden here and left out by the server", () => {
  const post = (postId: string, hasBlockedByUser: boolean) =>
    Post.create({
      postId,
      staticMetadata: StaticMetadata.create({
        page: Page.create({ pageId: `of ${postId}`, hasBlockedByUser }),
      }),
    });
  const posts = [Post.create({ postId: "1" }), post("2", false), post("3", true), post("4", true)];
  const ids = (shown: Post[]) => shown.map(({ postId }) => postId);
  reportedPosts.add("2");
  reportedPosts.add("4");
  expect(ids(filterBlockedPage(posts))).toEqual(["1", "3"]);
  expect(ids(filterBlockedPageAndPost(posts))).toEqual(["1"]);
  expect(excludedPosts.get()).toEqual(["2", "4", "3"]);
});
