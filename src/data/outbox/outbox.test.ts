import { setImmediate } from "node:timers/promises";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { missingCode } from "~/core/missing-code";
import { noAnswer } from "~/core/outcome";
import { api } from "~/core/server-address";
import { connectToSampleNetwork, loseAnswer, loseRequest, type Pass, signIn } from "../../../tests/network";
import { sessionRequest } from "../http/request";
import { loadProfile } from "../people/profile";
import { postMade } from "../posts/made-posts";
import { Post } from "../posts/post";
import { posts } from "../posts/posts";
import { box, session, startSession, switchAccount } from "../session/session";
import { KeptDraft } from "../uploads/kept-draft";
import { newPost as kindOfPost, newStory, type SentPost } from "../uploads/publish";
import { isUploading, type UploadFile } from "../uploads/uploads";
import { kept } from "./kept";
import type { Kind } from "./kind";
import { onTheirWay } from "./on-their-way";
import { outbox } from "./outbox";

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
afterEach(async () => {
  await closeApp();
  await kept.clear();
  vi.useRealTimers();
});
let heard: unknown;
onTheirWay.listen(([first]) => {
  if (!first || first === heard) return;
  heard = first;
  first.state.listen(({ type }) => type !== shown.at(-1) && shown.push(type));
});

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
/** Lets time pass until something has ended. */
async function during(work: Promise<unknown>): Promise<void> {
  let isOver = false;
  void work.finally(() => {
    isOver = true;
  });
  await until(() => isOver);
}
const pass = (seconds: number) => {
  const start = performance.now();
  return until(() => performance.now() - start >= seconds * 1000);
};
const arrived = () => until(() => onTheirWay.value.length === 0);
const pause = (seconds: number) => new Promise((resolve) => setTimeout(resolve, seconds * 1000));

const picture = (size = 100, width = 1080): UploadFile => {
  const bytes = new Uint8Array(size);
  bytes.set([0xff, 0xd8, 0xff]);
  return { file: new File([bytes], "گل.jpeg", { type: "image/jpeg" }), width, height: 1920 };
};
const details = {
  title: "Sunrise\nover the sea ",
  isPrivate: true,
  preventComment: false,
  preventSave: true,
  preventRepost: false,
};
const newPost: Kind<SentPost, unknown> = { ...kindOfPost, prepare: async (post) => post };
const sendPost = (title = details.title, files = [picture()], prepare = newPost.prepare) =>
  outbox.send(newPost, { details: { ...details, title }, items: null, files }, prepare);
const kinds = { post: async () => newPost, story: async () => newStory };

/** The phone ends the app at once. */
async function closeApp(): Promise<void> {
  const ended = session().end();
  await vi.advanceTimersByTimeAsync(1);
  await ended;
  await startSession();
}
const openApp = () => outbox.resume(kinds);

const setOnline = (onLine: boolean) => {
  vi.stubGlobal("navigator", { ...navigator, onLine });
  if (onLine) dispatchEvent(new Event("online"));
};
const isUpload = ({ url }: Request) => /me.new_/.test(url);
const state = () => onTheirWay.value[0]?.state.value;

async function published() {
  const page = await loadProfile(session().userName);
  if (!page.ok) throw new Error("The page can't be read.");
  return page.value;
}
/** The ids of the posts that say this, the newest first. */
const postsWith = async (title = details.title) =>
  (await published())
    .contentMetadataResources!.content.filter(
      ({ staticMetadata }) => staticMetadata?.title?.replaceAll("\r", "").trim() === title.trim(),
    )
    .map(({ postId }) => postId);

/** The server has it all after a while, and the phone hears nothing of that. */
const workOn = (seconds: number) => async (pass: Pass) => {
  void pause(seconds).then(pass);
  return loseRequest();
};

const silent = (pass: Pass) => pass().then(() => new Promise<never>(() => {}));

test.each<[what: string, answer: (pass: Pass) => Promise<Response>, tries: number]>([
  ["is lost on the way", loseRequest, 2],
  ["has arrived, but whose answer is lost", loseAnswer, 1],
  ["is answered with something unreadable", (pass) => pass().then(() => new Response("<html>")), 1],
  ["the server works on for 40 seconds after the connection is lost", workOn(40), 1],
])("a post that %s is there once, beside an earlier one that says the same", async (_, answer, tries) => {
  await sendPost();
  await arrived();
  const earlier = await postsWith();
  sent = 0;
  shown.length = 0;
  onTheWay = (request, pass) => (isUpload(request) && sent === 1 ? answer(pass) : undefined);
  const told = vi.fn();
  const stop = postMade.listen(told);
  await sendPost();
  await arrived();
  stop();
  expect(sent).toBe(tries);
  expect(shown).toEqual(["preparing", "sending", "done"]);
  const [post, ...others] = await postsWith();
  expect(others).toEqual(earlier);
  expect(told.mock.calls).toEqual([[expect.objectContaining({ postId: post })]]);
  expect(await kept.isThere()).toBe(false);
});

test.each<[what: string, answer: (pass: Pass) => Promise<Response>, tries: number]>([
  ["had arrived", loseAnswer, 1],
  ["had not arrived", loseRequest, 2],
  ["was still worked on for 20 seconds", workOn(20), 1],
])(
  "a post and a story that were on their way when the app was closed are there once: each %s",
  async (_, answer, tries) => {
    const before = (await published()).storyResources!.content.length;
    for (const [send, count] of [
      [() => sendPost("Closed"), async () => (await postsWith("Closed")).length],
      [
        () => outbox.send(newStory, { items: null, files: [picture()] }),
        async () => (await published()).storyResources!.content.length - before,
      ],
    ] as const) {
      sent = 0;
      onTheWay = (request, pass) => (isUpload(request) && sent === 1 ? answer(pass) : undefined);
      await send();
      await until(() => sent === 1);
      await closeApp();
      expect(onTheirWay.value).toEqual([]);
      await openApp();
      await arrived();
      expect(sent).toBe(tries);
      expect(await count()).toBe(1);
    }
  },
);

test("a post that was interrupted goes on when the phone is connected again", async () => {
  onTheWay = (request, pass) => {
    if (!isUpload(request)) return;
    setOnline(false);
    return loseAnswer(pass);
  };
  await sendPost("Interrupted", [picture(), picture()]);
  await until(() => state()?.type === "offline");
  expect(isUploading("post")).toBe(true);
  setOnline(true);
  expect(await arrived()).toBeLessThan(2);
  expect(shown).toEqual(["preparing", "sending", "offline", "sending", "done"]);
  expect(await postsWith("Interrupted")).toHaveLength(1);
});

test("a post waits for a connection where its files need code that couldn't be loaded", async () => {
  let isLoaded = false;
  await sendPost("Coded", [picture()], async (post) => {
    if (!isLoaded) throw missingCode("The encoder");
    return post;
  });
  await until(() => state()?.type === "offline");
  isLoaded = true;
  setOnline(true);
  expect(await arrived()).toBeLessThan(2);
  expect(await postsWith("Coded")).toHaveLength(1);
});

test("a post whose connection breaks before all of it has left the phone is sent again at once", async () => {
  let tries = 0;
  const breaking: typeof newPost = {
    ...newPost,
    async send(post, options) {
      if (++tries > 1) return newPost.send(post, options);
      options.onSendProgress(1, 2);
      return noAnswer;
    },
  };
  await outbox.send(breaking, { details, items: null, files: [picture()] });
  expect(await arrived()).toBeLessThan(2);
  expect(tries).toBe(2);
});

test.each([
  ["only a part of it had left", 1, 0],
  ["its answer had been missing for an hour", 2, 3_600_000],
])("a post is sent again at once after a start where %s", async (_, progress, laterMs) => {
  let tries = 0;
  let hasLeft = false;
  const cutOff: typeof newPost = {
    ...newPost,
    async send(post, options) {
      if (++tries > 1) return newPost.send(post, options);
      options.onSendProgress(0, 2);
      await pause(10);
      options.onSendProgress(progress, 2);
      hasLeft = true;
      return new Promise(() => {});
    },
  };
  await outbox.send(cutOff, { details: { ...details, title: "Cut off" }, items: null, files: [picture()] });
  await until(() => hasLeft);
  await closeApp();
  const now = Date.now();
  const clock = vi.spyOn(Date, "now").mockReturnValue(now + laterMs);
  await outbox.resume({ post: async () => cutOff });
  expect(await arrived()).toBeLessThan(2);
  clock.mockRestore();
  expect(await postsWith("Cut off")).toHaveLength(1);
});

test("a post that left at one go as the app was closed is there once, though the server still works on it", async () => {
  onTheWay = (request, pass) => (isUpload(request) && sent === 1 ? workOn(20)(pass) : undefined);
  const hasty: typeof newPost = {
    ...newPost,
    send: (post, { signal, onSendProgress }) => {
      onSendProgress(0, 2);
      return newPost.send(post, { signal, onSendProgress: () => {} });
    },
  };
  await outbox.send(hasty, { details: { ...details, title: "Hasty" }, items: null, files: [picture()] });
  await until(() => sent === 1);
  await closeApp();
  await openApp();
  await arrived();
  expect(await postsWith("Hasty")).toHaveLength(1);
});

test("a phone too full for the files of a post makes them anew after a start", async () => {
  const { put } = kept;
  const full = vi.spyOn(kept, "put").mockImplementation(async (entry, payload) => {
    if (entry.isPrepared && payload) throw new DOMException("The phone is full.", "QuotaExceededError");
    await put(entry, payload);
  });
  const prepare = async (post: SentPost) => ({ ...post, files: [picture()] });
  onTheWay = (request) => (isUpload(request) ? new Promise(() => {}) : undefined);
  await sendPost("Full", [], prepare);
  await until(() => sent === 1);
  await closeApp();
  full.mockRestore();
  onTheWay = () => undefined;
  await outbox.resume({ post: async () => ({ ...newPost, prepare }) });
  await arrived();
  expect(await postsWith("Full")).toHaveLength(1);
});

test.each([
  ["has arrived", false],
  ["fits once its files are made", true],
])("the draft of a post that a full phone can't copy stays until it %s", async (_, fitsLater) => {
  const { put } = IDBObjectStore.prototype;
  const full = vi.spyOn(IDBObjectStore.prototype, "put").mockImplementation(function (
    this: IDBObjectStore,
    value,
    key,
  ) {
    const isCopy = String(key).endsWith(",payload") && !(fitsLater && value.files.length > 0);
    if (isCopy) throw new DOMException("The phone is full.", "QuotaExceededError");
    return put.call(this, value, key);
  });
  const draft = await KeptDraft.find("post");
  await draft.keep({ title: "Only copy" });
  let finish = () => {};
  const prepare = async (post: SentPost) => {
    await new Promise<void>((resolve) => {
      finish = resolve;
    });
    return { ...post, files: [picture()] };
  };
  let answer = () => {};
  onTheWay = async (request, pass) => {
    if (isUpload(request)) {
      await new Promise<void>((resolve) => {
        answer = resolve;
      });
    }
    return pass();
  };
  const post = { details: { ...details, title: "Only copy" }, items: null, files: [] };
  await outbox.send(newPost, post, prepare, draft.key);
  await until(() => state()?.type === "preparing");
  const isKept = async (one: KeptDraft) => (await one.read()) !== undefined;
  expect(await isKept(draft)).toBe(true);
  // Another one may be begun meanwhile.
  const next = await KeptDraft.find("post");
  expect(next.key).not.toEqual(draft.key);
  await next.keep({ title: "Next" });
  finish();
  await until(() => sent === 1);
  expect(await isKept(draft)).toBe(!fitsLater);
  answer();
  await arrived();
  await pass(1);
  expect([await isKept(draft), await isKept(next)]).toEqual([false, true]);
  await next.remove();
  full.mockRestore();
});

test("what a completely full phone can't delete isn't offered or sent again", async () => {
  const notes = new Map<string, string>();
  vi.stubGlobal("localStorage", {
    getItem: (key: string) => notes.get(key) ?? null,
    setItem: (key: string, value: string) => notes.set(key, value),
    removeItem: (key: string) => notes.delete(key),
  });
  const begun = await KeptDraft.find("post");
  await begun.keep({ title: "Full" });
  const { transaction } = IDBDatabase.prototype;
  const full = vi.spyOn(IDBDatabase.prototype, "transaction").mockImplementation(function (
    this: IDBDatabase,
    stores,
    mode,
  ) {
    if (mode === "readwrite") throw new DOMException("The phone is full.", "QuotaExceededError");
    return transaction.call(this, stores, mode);
  });
  const post = { details: { ...details, title: "Full" }, items: null, files: [picture()] };
  await outbox.send(newPost, post, newPost.prepare, begun.key);
  await arrived();
  await pass(1);
  await closeApp();
  // Until there is room, it is passed over.
  expect(await kept.isThere()).toBe(false);
  expect((await KeptDraft.find("post")).key).not.toEqual(begun.key);
  full.mockRestore();
  expect(await begun.read()).toBeDefined();
  expect((await KeptDraft.find("post")).key).not.toEqual(begun.key);
  expect(await begun.read()).toBeUndefined();
});

test("a post goes out when the server can be reached again, with the phone online all the time", async () => {
  onTheWay = loseRequest;
  await sendPost("Unreachable");
  await until(() => state()?.type === "offline");
  onTheWay = () => undefined;
  expect(await arrived()).toBe(5);
  expect(await postsWith("Unreachable")).toHaveLength(1);
});

test("a refused post is sent with a retry, also after a start, in the form that the server expects", async () => {
  const bodies: FormData[] = [];
  onTheWay = async (request, pass) => {
    if (!isUpload(request)) return pass();
    bodies.push(await request.clone().formData());
    return bodies.length <= 2 ? new Response("", { status: 500 }) : pass();
  };
  await sendPost("Refused", [picture(), picture(100, 720)]);
  const failed = { type: "failed", reason: "refused", status: 500 };
  await until(() => state()?.type === "failed");
  expect(state()).toEqual(failed);
  // It doesn't keep the user from the next one.
  expect(isUploading("post")).toBe(false);
  onTheirWay.value[0]!.retry();
  await until(() => state()?.type === "failed");

  await closeApp();
  await openApp();
  expect(state()).toEqual(failed);
  onTheirWay.value[0]!.retry();
  expect(await arrived()).toBeLessThan(2);
  expect(await postsWith("Refused")).toHaveLength(1);
  const file = expect.objectContaining({ name: "گل.jpeg", type: "application/octet-stream", size: 100 });
  expect([...bodies[1]!]).toEqual([
    ["title", "Refused"],
    ["latitude", "0.0"],
    ["longitude", "0.0"],
    [
      "filterArguments",
      '[{"commandName":null,"ratio":{"width":1080,"height":1920}}, {"commandName":null,"ratio":{"width":720,"height":1920}}]',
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

test("of two alike that were refused, each arrives with its own retry, and none is taken for the other", async () => {
  const before = await postsWith("");
  onTheWay = (request) => (isUpload(request) ? new Response("", { status: 500 }) : undefined);
  for (const size of [100, 101]) {
    await sendPost("", [picture(size)]);
    await until(() => onTheirWay.value.at(-1)?.state.value.type === "failed");
  }
  onTheWay = () => undefined;
  for (const post of onTheirWay.value) post.retry();
  expect(await arrived()).toBeLessThan(2);
  expect(await postsWith("")).toHaveLength(before.length + 2);
});

test.each([
  ["prepared", 0],
  ["in doubt", 1],
])("what the user gives up while it is %s isn't sent any more", async (moment, tries) => {
  let finish = () => {};
  onTheWay = (request) => (isUpload(request) ? loseRequest() : undefined);
  await sendPost("Given up", [picture()], async (post, onProgress) => {
    onProgress(0.5);
    if (moment === "prepared") {
      await new Promise<void>((resolve) => {
        finish = resolve;
      });
    }
    return post;
  });
  if (moment === "prepared") expect(state()).toEqual({ type: "preparing", progress: 0.35 });
  else await until(() => sent === 1);
  onTheirWay.value[0]!.close();
  finish();
  await pass(100);
  await openApp();
  await pass(100);
  expect(sent).toBe(tries);
});

test.each([
  ["the server has it", silent, false],
  ["the server works on it for 20 seconds", workOn(20), false],
  ["the app is closed right after", workOn(20), true],
])(
  "what was given up after it had left is deleted where %s, and the next one like it stays",
  async (_, answer, closes) => {
    let deletions = 0;
    // The server is busy when it is first asked to delete it.
    const busyAtFirst = ({ url }: Request) =>
      url.includes("me/delete_post") && ++deletions < 6 ? new Response("", { status: 503 }) : undefined;
    onTheWay = (request, pass) => (isUpload(request) && sent === 1 ? answer(pass) : busyAtFirst(request));
    await sendPost("Regretted");
    await until(() => sent === 1);
    onTheirWay.value[0]!.close();
    expect(onTheirWay.value).toEqual([]);
    if (closes) {
      await closeApp();
      await openApp();
      expect(onTheirWay.value).toEqual([]);
    }
    // Its first answer is lost, too.
    onTheWay = (request) => (isUpload(request) && sent === 2 ? loseRequest() : busyAtFirst(request));
    await sendPost("Regretted", [picture(101)]);
    await arrived();
    await pass(100);
    const page = await published();
    const sizes = page
      .contentMetadataResources!.content.filter(({ staticMetadata }) => staticMetadata?.title === "Regretted")
      .map(({ staticMetadata }) => staticMetadata!.contents![0]!.size);
    expect(sizes).toEqual([101]);
    expect(await kept.isThere()).toBe(false);
  },
);

/** Another phone of the user publishes a post that says the same. */
async function postElsewhere(title: string, size: number): Promise<void> {
  const body = { details: { ...details, title }, items: null, files: [picture(size)] };
  const options = { signal: new AbortController().signal, onSendProgress: () => {} };
  expect((await kindOfPost.send(body, options)).ok).toBe(true);
}

const neverAnswered = () => new Promise<never>(() => {});

/** The next post is lost just as another phone publishes one that looks like it. */
function loseBesideAnother(lose: () => Promise<Response>): void {
  onTheWay = async (request, pass) => {
    if (!isUpload(request) || sent !== 1) return pass();
    await postElsewhere("", 101);
    return lose();
  };
}

test("what is merely like one that was given up stays, and its author is asked to look", async () => {
  const before = await postsWith("");
  loseBesideAnother(neverAnswered);
  await sendPost("");
  await until(() => sent === 2);
  onTheirWay.value[0]!.close();
  expect(onTheirWay.value).toEqual([]);
  await until(() => state()?.type === "failed");
  await closeApp();
  await openApp();
  expect(state()).toMatchObject({ reason: "unwanted" });
  onTheirWay.value[0]!.close();
  await pass(1);
  expect(await postsWith("")).toHaveLength(before.length + 1);
  expect(await kept.isThere()).toBe(false);
});

test("what another phone posts meanwhile isn't taken for a post that was lost; in doubt its author is asked", async () => {
  for (const isThere of [true, false]) {
    const before = await postsWith("");
    sent = 0;
    loseBesideAnother(loseRequest);
    await sendPost("");
    await until(() => state()?.type === "failed");
    expect(state()).toMatchObject({ reason: "doubtful" });
    await closeApp();
    await openApp();
    expect(state()).toMatchObject({ reason: "doubtful" });
    if (isThere) onTheirWay.value[0]!.close();
    else onTheirWay.value[0]!.retry();
    await arrived();
    expect(await postsWith("")).toHaveLength(before.length + (isThere ? 1 : 2));
  }
});

test("a post whose file the server has changed isn't sent once more unasked after a start", async () => {
  loseBesideAnother(neverAnswered);
  await sendPost("");
  await until(() => sent === 2);
  await closeApp();
  await openApp();
  await until(() => !state() || state()?.type === "failed");
  expect([state(), sent]).toMatchObject([{ reason: "doubtful" }, 2]);
});

test("a post whose author wants it sent again waits for the connection, and doesn't ask once more", async () => {
  loseBesideAnother(loseRequest);
  await sendPost("");
  await until(() => state()?.type === "failed");
  setOnline(false);
  onTheirWay.value[0]!.retry();
  await pass(1);
  expect(state()).toEqual({ type: "offline" });
  setOnline(true);
  expect(await arrived()).toBeLessThan(2);
});

test("an older post that moves up after a deletion isn't taken for a post that was lost", async () => {
  // The page tells the newest 18.
  for (let count = 0; count < 19; count++) await postElsewhere("Again", 100);
  const [newest] = await postsWith("Again");
  onTheWay = async (request, pass) => {
    if (!isUpload(request) || sent !== 20) return pass();
    await posts.remove(Post.create({ postId: newest! }));
    return loseRequest();
  };
  await sendPost("Again");
  await arrived();
  expect(sent).toBe(21);
});

test("a post waits for its account where the server ends the session, and goes on after the next sign-in", async () => {
  onTheWay = () => new Response("", { status: 401 });
  await sendPost("Signed out");
  await until(() => state()?.type === "failed");
  onTheWay = (request) => (isUpload(request) ? new Promise(() => {}) : undefined);
  onTheirWay.value[0]!.retry();
  await until(() => sent === 1);
  // Another request hears that the session has ended.
  onTheWay = () => new Response("", { status: 401 });
  await sessionRequest({ url: api`me/feed` });
  expect([session().hasToken, isUploading("post")]).toEqual([false, false]);
  onTheWay = () => undefined;
  await during(signIn(1));
  await openApp();
  await arrived();
  expect(await postsWith("Signed out")).toHaveLength(1);
});

test("what still works on a post brings nothing of it back once its author has signed out", async () => {
  let finish = () => {};
  const prepare = (post: SentPost) =>
    new Promise<SentPost>((resolve) => {
      finish = () => resolve(post);
    });
  await sendPost("Left behind", [picture()], prepare);
  await until(() => state()?.type === "preparing");
  session().deleteTokens();
  await kept.clear();
  finish();
  await pass(1);
  expect(await kept.isThere()).toBe(false);
});

test("a post stays with its account while another one is active", async () => {
  const change = async (account: string) => {
    await during(switchAccount(account));
    await startSession();
    await openApp();
  };
  const own = box().name;
  onTheWay = (request) => (isUpload(request) ? new Promise(() => {}) : undefined);
  await sendPost("Switched");
  await until(() => sent === 1);
  await change("another");
  expect(onTheirWay.value).toEqual([]);
  onTheWay = () => undefined;
  await change(own);
  await arrived();
  expect(await postsWith("Switched")).toHaveLength(1);
});

test("starts without a connection cost a post nothing, and one that ends the app again and again asks first", async () => {
  setOnline(false);
  await sendPost("Patient");
  for (let start = 0; start < 7; start++) {
    await until(() => state()?.type === "offline");
    await closeApp();
    await openApp();
  }
  setOnline(true);
  await arrived();
  expect(await postsWith("Patient")).toHaveLength(1);

  const endless = async () => new Promise<never>(() => {});
  const crashing = { post: async () => ({ ...newPost, prepare: endless }) };
  await sendPost("Too much", [picture()], endless);
  for (let start = 0; start < 3; start++) {
    await until(() => state()?.type === "preparing");
    await closeApp();
    await outbox.resume(crashing);
  }
  await until(() => state()?.type === "failed");
  expect(state()).toMatchObject({ reason: "crashed" });
  onTheirWay.value[0]!.retry();
  await until(() => state()?.type === "preparing");
  // A phone that puts the app away and closes it is no crash.
  Object.assign(document, { visibilityState: "hidden" });
  document.dispatchEvent(new Event("visibilitychange"));
  await closeApp();
  await openApp();
  await arrived();
  expect(await postsWith("Too much")).toHaveLength(1);
});
