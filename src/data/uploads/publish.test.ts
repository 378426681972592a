import { setImmediate } from "node:timers/promises";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { connectToSampleNetwork, loseAnswer, loseRequest, type Pass, signIn } from "../../../tests/network";
import { session, startSession } from "../account/session";
import { loadProfile } from "../people/profile";
import { postMade, storyMade } from "../posts/made-posts";
import { uploadPost, uploadStory } from "./publish";
import { isUploading, uploads } from "./uploads";

/** What becomes of each request. */
let onTheWay: (request: Request, pass: Pass) => Promise<Response> | Response | undefined;
let sent = 0;
const shown: string[] = [];

beforeEach(async () => {
  onTheWay = () => undefined;
  connectToSampleNetwork((request, pass) => {
    if (isUpload(request)) sent++;
    return onTheWay(request, pass);
  });
  await startSession();
  await signIn(1);
  sent = 0;
  shown.length = 0;
  vi.useFakeTimers({
    toFake: ["setTimeout", "clearTimeout", "setInterval", "clearInterval", "performance"],
  });
});
afterEach(() => {
  vi.useRealTimers();
});
uploads.post.listen((upload) =>
  upload?.state.listen(({ type }) => type !== shown.at(-1) && shown.push(type)),
);

/** Lets time pass until something has happened, and gives the seconds that it took. */
async function until(hasHappened: () => boolean): Promise<number> {
  const start = performance.now();
  while (!hasHappened()) {
    await setImmediate();
    await vi.advanceTimersByTimeAsync(100);
    if (performance.now() - start > 600_000) throw new Error("This takes more than ten minutes.");
  }
  return Math.round((performance.now() - start) / 1000);
}
const ended = async (upload: Promise<void>) => {
  let hasEnded = false;
  void upload.then(() => {
    hasEnded = true;
  });
  return until(() => hasEnded);
};
const pause = (seconds: number) => new Promise((resolve) => setTimeout(resolve, seconds * 1000));

const picture = (size = 100) => {
  const bytes = new Uint8Array(size);
  bytes.set([0xff, 0xd8, 0xff]);
  return { file: new File([bytes], "گل.jpeg", { type: "image/jpeg" }), width: 1080, height: 1920 };
};
const details = {
  title: "Sunrise",
  isPrivate: true,
  preventComment: false,
  preventSave: true,
  preventRepost: false,
};

const setOnline = (onLine: boolean) => {
  vi.stubGlobal("navigator", { ...navigator, onLine });
  if (onLine) dispatchEvent(new Event("online"));
};
const isUpload = ({ url }: Request) => /me.new_/.test(url);
const stateOf = (kind: keyof typeof uploads) => uploads[kind].value?.state.value;

async function published() {
  const page = await loadProfile(session().userName);
  if (!page.ok) throw new Error("The page can't be read.");
  return page.value;
}
const sunrises = async () =>
  (await published()).contentMetadataResources!.content.filter(
    ({ staticMetadata }) => staticMetadata?.title === "Sunrise",
  );

test.each<[what: string, answer: (pass: Pass) => Promise<Response>, tries: number]>([
  ["is lost on the way", loseRequest, 2],
  ["has arrived, but whose answer is lost", loseAnswer, 1],
  ["is answered with something unreadable", (pass) => pass().then(() => new Response("<html>")), 1],
  [
    "the server works on for 40 seconds after the connection is lost",
    async (pass) => {
      void pause(40).then(pass);
      return loseRequest();
    },
    1,
  ],
])("a post that %s is there once, beside an earlier one that says the same", async (_, answer, tries) => {
  const upload = () => ended(uploadPost(details, async () => [picture()]));
  await upload();
  const earlier = await sunrises();
  sent = 0;
  shown.length = 0;
  onTheWay = (request, pass) => (isUpload(request) && sent === 1 ? answer(pass) : undefined);
  const told = vi.fn();
  const stop = postMade.listen(told);
  await upload();
  stop();
  expect(sent).toBe(tries);
  expect(shown).toEqual(["sending", "done"]);
  const [post, ...others] = await sunrises();
  expect(others.map(({ postId }) => postId)).toEqual(earlier.map(({ postId }) => postId));
  expect(told.mock.calls).toEqual([[expect.objectContaining({ postId: post!.postId })]]);
});

test("a post that was interrupted goes on when the phone is connected again", async () => {
  onTheWay = (request, pass) => {
    if (!isUpload(request)) return;
    setOnline(false);
    return loseAnswer(pass);
  };
  const done = uploadPost(details, async () => [picture(), picture()]);
  await until(() => stateOf("post")?.type === "offline");
  expect(isUploading("post")).toBe(true);
  setOnline(true);
  expect(await ended(done)).toBeLessThan(2);
  expect(shown).toEqual(["sending", "offline", "sending", "done"]);
  expect(uploads.post.value).toBeNull();
  expect(await sunrises()).toHaveLength(1);
});

test("a post goes out when the server can be reached again, with the phone online all the time", async () => {
  onTheWay = loseRequest;
  const done = uploadPost(details, async () => [picture()]);
  await until(() => stateOf("post")?.type === "offline");
  onTheWay = () => undefined;
  expect(await ended(done)).toBe(30);
  expect(await sunrises()).toHaveLength(1);
});

test("a post that was on its way when the app was closed is sent again only where it hadn't arrived", async () => {
  let before: readonly (string | null)[] = [];
  const keepBefore = async (ids: typeof before) => {
    before = ids;
  };
  await ended(uploadPost(details, async () => [picture()], { keepBefore }));
  await ended(uploadPost(details, async () => [picture()], { before }));
  expect(sent).toBe(1);
  before = (await sunrises()).map(({ postId }) => postId);
  await ended(uploadPost(details, async () => [picture()], { before }));
  expect(sent).toBe(2);
  expect(await sunrises()).toHaveLength(2);
});

test("a refused post is sent with a retry, in the form that the server expects", async () => {
  const bodies: FormData[] = [];
  onTheWay = async (request, pass) => {
    if (!isUpload(request)) return pass();
    bodies.push(await request.clone().formData());
    return bodies.length === 1 ? new Response("", { status: 500 }) : pass();
  };
  const done = uploadPost(details, async () => [picture(), { ...picture(), width: 720, height: 1280 }]);
  await until(() => stateOf("post")?.type === "failed");
  expect(stateOf("post")).toEqual({ type: "failed", reason: "refused" });
  uploads.post.value!.retry();
  expect(await ended(done)).toBeLessThan(2);
  expect(await sunrises()).toHaveLength(1);
  const file = expect.objectContaining({ name: "گل.jpeg", type: "application/octet-stream", size: 100 });
  expect([...bodies[1]!]).toEqual([
    ["title", "Sunrise"],
    ["latitude", "0.0"],
    ["longitude", "0.0"],
    [
      "filterArguments",
      '[{"commandName":null,"ratio":{"width":1080,"height":1920}}, {"commandName":null,"ratio":{"width":720,"height":1280}}]',
    ],
    ["preventComment", "false"],
    ["preventSave", "true"],
    ["preventRepost", "false"],
    ["isPublic", "false"],
    ["shopTags", "[]"],
    ["contents", file],
    ["contents", file],
  ]);
});

test("after a story that failed another one is sent, and a file of more than 30 MB never is", async () => {
  const told = vi.fn();
  const stop = storyMade.listen(told);
  const failed = uploadStory(async () => [picture(), picture(30_010_000)]);
  await until(() => stateOf("story")?.type === "failed");
  expect(stateOf("story")).toEqual({ type: "failed", reason: "unusable" });
  expect(sent).toBe(0);
  expect(isUploading("story")).toBe(false);

  await ended(uploadStory(async () => [picture(30_004_000)]));
  await failed;
  stop();
  expect(told).toHaveBeenCalledOnce();
  const [story] = (await published()).storyResources!.content.slice(-1);
  expect(told).toHaveBeenCalledWith(expect.objectContaining({ storyId: story!.storyId }));
});

test.each([
  ["prepared", 0],
  ["in doubt", 1],
])("what the user gives up while it is %s isn't sent any more", async (moment, tries) => {
  let finish = () => {};
  onTheWay = (request) => (isUpload(request) ? loseRequest() : undefined);
  const done = uploadPost(details, async (onProgress) => {
    onProgress(0.5);
    if (moment === "prepared") {
      await new Promise<void>((resolve) => {
        finish = resolve;
      });
    }
    return [picture()];
  });
  if (moment === "prepared") expect(stateOf("post")).toEqual({ type: "preparing", progress: 0.35 });
  else await until(() => sent === 1);
  uploads.post.value!.close();
  finish();
  await ended(done);
  const start = performance.now();
  await until(() => performance.now() - start > 100_000);
  expect(sent).toBe(tries);
});
