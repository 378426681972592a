import { expect, test } from "vitest";
import { ProfileResponseSuggestion, ProfileStatics } from "~/data/people/profile";
import { Post } from "~/data/posts/post";
import { isSuggestion } from "./feed-item";
import { withSuggestions } from "./user-suggestions";

const numbers = (count: number) => Array.from({ length: count }, (_, index) => String(index));
const somePosts = (count: number) => numbers(count).map((postId) => Post.create({ postId }));
const someUsers = (count: number) =>
  numbers(count).map((name) =>
    ProfileResponseSuggestion.create({ pageStatisticsResource: ProfileStatics.create({ name }) }),
  );

test.each([
  { posts: 12, period: 5, count: 3, users: 10, shown: "p p p p p 012 p p p p 345 p p p" },
  { posts: 8, period: 3, count: 2, users: 3, shown: "p p p 01 p p p p p" },
  { posts: 5, period: 5, count: 1, users: 3, shown: "p p p p p" },
  { posts: 3, period: 1, count: 1, users: 2, shown: "p 0 1 p p" },
  // A server that asks for the impossible gets a feed without users.
  { posts: 3, period: 0, count: 1, users: 3, shown: "p p p" },
  { posts: 3, period: 1, count: 0, users: 3, shown: "p p p" },
])("$count of $users users together, at every place $period among $posts posts", (given) => {
  const items = withSuggestions(somePosts(given.posts), { ...given, users: someUsers(given.users) });
  const names = items.map((item) =>
    isSuggestion(item) ? item.map((user) => user.pageStatisticsResource?.name).join("") : "p",
  );
  expect(names.join(" ")).toBe(given.shown);
});
