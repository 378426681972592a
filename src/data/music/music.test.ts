import { beforeAll, expect, test, vi } from "vitest";
import { done, refused } from "~/core/outcome";
import { allOf, keysOf } from "../../../tests/lists";
import { connectToSampleNetwork, loseAnswer, signIn } from "../../../tests/network";
import { loadInteractions } from "../account/acts";
import { savedMusics } from "../account/interaction-sets";
import { listInserted } from "../posts/list-insertions";
import { startSession } from "../session/session";
import { music, type Sound } from "./music";

/** Whether answers to what changes something are lost on their way back. */
let losesAnswers = false;
let sent = 0;

beforeAll(async () => {
  connectToSampleNetwork((request, pass) => {
    if (request.method === "GET") return;
    sent++;
    return losesAnswers ? loseAnswer(pass) : pass();
  });
  await startSession();
  await signIn(1);
  await loadInteractions();
});

const ids = (sounds: readonly Sound[]) => sounds.map(({ musicId }) => musicId);

test("the same sounds are trending and new, in another order, each with its file, its cover and posts", async () => {
  const [trending, newest] = await Promise.all([allOf(music.trending()), allOf(music.newest())]);
  expect(ids(trending)).not.toEqual(ids(newest));
  expect(ids(trending).sort()).toEqual(ids(newest).sort());
  for (const { contents, duration } of trending) {
    expect(duration).toBeGreaterThan(1);
    expect(contents.map(({ links }) => links.original)).toEqual([
      expect.stringMatching(/\.m4a/),
      expect.stringMatching(/\.webp/),
    ]);
  }
  expect(trending[0]!.posts.length).toBeGreaterThan(0);
});

test("a sound's page shows the posts that use it, the latest or the liveliest first", async () => {
  const { musicId } = (await allOf(music.trending()))[0]!;
  const load = async (order?: "week") => {
    const page = await music.load(musicId!, order);
    if (!page.ok) throw new Error("There is no page.");
    const { sound, items } = page.value;
    expect(sound).toMatchObject({ musicId, musicPostsCount: expect.any(Number) });
    for (const { staticMetadata } of items) {
      expect(staticMetadata!.musics!.content).toContainEqual(expect.objectContaining({ musicId }));
    }
    return items.map(({ staticMetadata }) => staticMetadata!.creationTimestamp!);
  };
  const latest = await load();
  expect(latest.length).toBeGreaterThan(1);
  expect(latest).toEqual(latest.toSorted((one, other) => other - one));
  expect(await load("week")).not.toEqual(latest);
  expect(await music.load("none")).toEqual(refused(404));
});

test.each([false, true])(
  "a saved sound is listed until it is taken off; answers lost: %s",
  async (isLost) => {
    const sound = (await allOf(music.newest())).find(({ musicId }) => !savedMusics.has(musicId!))!;
    losesAnswers = isLost;
    sent = 0;
    expect(await Promise.all([music.setSaved(sound, true), music.setSaved(sound, true)])).toEqual([
      done,
      done,
    ]);
    expect(listInserted.value).toEqual({ type: "savedMusic", music: sound });
    expect(await keysOf(music.saved())).toContain(sound.musicId);
    await vi.waitFor(async () => expect(ids((await music.keptSaved())!.items)).toContain(sound.musicId));

    listInserted.set(null);
    expect(await music.setSaved(sound, false)).toEqual(done);
    expect(listInserted.value).toBeNull();
    expect(await keysOf(music.saved())).not.toContain(sound.musicId);
    expect(savedMusics.has(sound.musicId!)).toBe(false);
    expect(sent).toBe(2);
    losesAnswers = false;
  },
);
