/*
 * Loads a sound's posts in both orders from a sample network that first refuses the weekly one,
 * and checks that each list fails, grows and recovers by itself.
 */
import { beforeAll, expect, test } from "vitest";
import { refused } from "~/core/outcome";
import { connectToSampleNetwork } from "../../../tests/network";
import { music } from "../music/music";
import { startSession } from "../session/session";
import { SubjectPosts } from "./subject-posts";

/**
 * Read anew at each request, so turning it off midway lets the same list recover.
 */
let refusesWeek = true;

beforeAll(async () => {
  connectToSampleNetwork((request) =>
    refusesWeek && request.url.includes("/week/") ? new Response("{}", { status: 400 }) : undefined,
  );
  await startSession();
});

test("the posts of a sound come in either order, and one that fails takes nothing from the other", async () => {
  const trending = music.trending();
  const sounds = await trending.load(trending.url!);
  const { musicId } = (sounds.ok && sounds.value.items[0]) || {};
  const posts = new SubjectPosts(
    (order) => music.load(musicId!, order),
    ({ sound }) => sound,
  );
  const { latest, week } = posts.lists;

  // The refusal comes first and brings no page, so the subject checked below can only stem from
  // the latest order.
  expect(await week.refresh()).toEqual(refused(400));
  await latest.refresh();
  expect(posts.subject.value).toMatchObject({ musicId });
  const first = latest.state.value.items;
  await latest.loadMore();
  expect(latest.state.value.items.length).toBeGreaterThan(first.length);
  // Further pages must be appended, leaving earlier items in place.
  expect(latest.state.value.items.slice(0, first.length)).toEqual(first);

  refusesWeek = false;
  await week.refresh();
  expect(week.state.value).toMatchObject({ isLoaded: true, failure: null });
});
