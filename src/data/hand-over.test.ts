/*
 * Sends posts and stories through `uploadPost` and `uploadStory` to a sample server and checks
 * that they arrive exactly once, whatever happens on the way. `between` stands before that server
 * and can lose, refuse or watch a request. The tests follow the upload's state in its slot in
 * `uploads`, change the conditions when it reaches a certain state, and then look at the account's
 * page for what was really made.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { connectToSampleNetwork, signIn } from "../../tests/network";
import { ApiUrl } from "../core/api-url";
import { profileRepository } from "./api/profile-repository";
import { uploadPost, uploadStory } from "./hand-over";
import { postMade, storyMade } from "./made-posts";
import type { ProfileResponse } from "./models/profile";
import { session, startSession } from "./session";
import { isUploading, uploads } from "./uploads";

/**
 * What it returns is the answer; with undefined the request goes on to the sample server.
 */
let between: (request: Request) => Promise<Response> | Response | undefined;
const shown: string[] = [];

beforeEach(async () => {
  between = () => undefined;
  // Calls through a function, so a test can put another one in `between` while an upload is under
  // way.
  connectToSampleNetwork((request) => between(request));
  await startSession();
  await signIn(1);
  shown.length = 0;
});
// Listens once for the whole run. A state that is set again with the same type, as when only the
// progress moves, is noted once, and an emptied slot is passed over.
uploads.post.listen((upload) =>
  upload?.state.listen(({ type }) => type !== shown.at(-1) && shown.push(type)),
);

/**
 * The 100 bytes are also the size that the form test looks for; larger sizes are for the limit on
 * files.
 */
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
  // Only the way back fires an event. Going offline merely changes what navigator.onLine says.
  if (onLine) dispatchEvent(new Event("online"));
};
const isUpload = ({ url }: Request) => /me.new_/.test(url);
const published = async () =>
  (await profileRepository.getProfileRecent(ApiUrl.profile(session().userName), true)) as ProfileResponse;
/**
 * Finds the uploads by the title in `details`, so posts that the sample account had before don't
 * count.
 */
const sunrises = async () =>
  (await published()).contentMetadataResources!.content.filter(
    ({ staticMetadata }) => staticMetadata?.title === "Sunrise",
  );

test.each(["before", "after"])(
  "a post whose connection is lost %s it has arrived is there once when the connection is back",
  async (moment) => {
    const ask = globalThis.fetch;
    let isLost = false;
    between = (request) => {
      if (isLost || !isUpload(request)) return;
      // Set before `ask` is called, so only the first upload request is lost and later ones go
      // through.
      isLost = true;
      setOnline(false);
      // With "before" the server never gets the post. With "after" it makes the post but the
      // answer is lost, and a blind second sending would make it twice.
      return moment === "before" ? Response.error() : ask(request).then(() => Response.error());
    };
    const told = vi.fn();
    const stop = postMade.listen(told);
    const done = uploadPost(details, async () => [picture(), picture()]);
    // Going online earlier would miss the point: the upload has to be waiting when the event
    // comes.
    await vi.waitFor(() => expect(uploads.post.value?.state.value.type).toBe("offline"));
    expect(isUploading("post")).toBe(true);
    setOnline(true);
    await done;
    stop();
    expect(shown).toEqual(["sending", "offline", "sending", "done"]);
    expect(uploads.post.value).toBeNull();
    const [post, ...others] = await sunrises();
    expect(others).toEqual([]);
    // Told once, and with the very post that stands on the page, also when it was found there and
    // not sent again.
    expect(told.mock.calls).toEqual([[expect.objectContaining({ postId: post!.postId })]]);
  },
);

test("a post goes out when the server can be reached again, with the phone online all the time", async () => {
  between = () => Response.error();
  // Only the interval is faked: the upload looks for the server at intervals, and its requests run
  // as usual.
  vi.useFakeTimers({ toFake: ["setInterval", "clearInterval"] });
  const done = uploadPost(details, async () => [picture()]);
  await vi.waitUntil(() => uploads.post.value?.state.value.type === "offline");
  // Must come before the clock moves, or the next attempt would still find no connection.
  between = () => undefined;
  vi.advanceTimersByTime(30_000);
  vi.useRealTimers();
  await done;
  expect(await sunrises()).toHaveLength(1);
});

test("a refused post is sent with a retry, in the form that the server expects", async () => {
  const bodies: FormData[] = [];
  between = (request) => {
    if (!isUpload(request)) return;
    const isFirst = bodies.length === 0;
    // Reads a copy, since a body can be read only once and the sample server needs it for the
    // retry.
    const read = request.clone().formData();
    return read.then((body) => {
      bodies.push(body);
      // The first attempt gets a 500. After that the promise gives undefined, which lets the retry
      // through; the cast is there because the type of `between` has no such promise.
      return isFirst ? new Response("", { status: 500 }) : (undefined as unknown as Response);
    });
  };
  const done = uploadPost(details, async () => [picture(), { ...picture(), width: 720, height: 1280 }]);
  // A refusal isn't tried again by itself: the upload stays failed until `retry` is called.
  await vi.waitFor(() =>
    expect(uploads.post.value?.state.value).toEqual({ type: "failed", reason: "refused" }),
  );
  uploads.post.value!.retry();
  await done;
  expect(await sunrises()).toHaveLength(1);
  const file = expect.objectContaining({ name: "گل.jpeg", type: "application/octet-stream", size: 100 });
  // Compares names, values and order of the retry's form. isPrivate true becomes isPublic "false",
  // the two pictures give two ratios in one text, and each has its own "contents" entry.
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
  const sent = vi.fn();
  between = (request) => {
    if (isUpload(request)) sent();
    return undefined;
  };
  const told = vi.fn();
  const stop = storyMade.listen(told);
  // One picture is fine and the other too large; the story as a whole is held back.
  const failed = uploadStory(async () => [picture(), picture(30_010_000)]);
  await vi.waitFor(() =>
    expect(uploads.story.value?.state.value).toEqual({ type: "failed", reason: "unusable" }),
  );
  expect(sent).not.toHaveBeenCalled();
  expect(isUploading("story")).toBe(false);

  // Starting this one closes the failed upload, which is what lets `failed` end in the next line.
  // At 30,004,000 bytes the file still goes; at 30,010,000 it didn't.
  await uploadStory(async () => [picture(30_004_000)]);
  await failed;
  stop();
  expect(told).toHaveBeenCalledOnce();
  // The new story stands last on the page.
  const [story] = (await published()).storyResources!.content.slice(-1);
  expect(told).toHaveBeenCalledWith(expect.objectContaining({ storyId: story!.storyId }));
});

test("what the user gives up while it is prepared isn't sent", async () => {
  let finish = () => {};
  const done = uploadPost(details, async (onProgress, signal) => {
    onProgress(0.5);
    await new Promise<void>((resolve) => {
      finish = resolve;
    });
    // Preparing isn't broken off by force: it runs on after `close` and learns of it through the
    // signal. The picture it still returns must not be sent.
    expect(signal.aborted).toBe(true);
    return [picture()];
  });
  // No waiting is needed, since preparing starts within the call itself. Its own 0.5 shows as
  // 0.35.
  expect(uploads.post.value!.state.value).toEqual({ type: "preparing", progress: 0.35 });
  uploads.post.value!.close();
  finish();
  await done;
  expect(await sunrises()).toEqual([]);
});
