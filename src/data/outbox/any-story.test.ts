import { AsyncLocalStorage } from "node:async_hooks";
import { setImmediate } from "node:timers/promises";
import { beforeAll, expect, test, vi } from "vitest";
import { whole } from "../../../server/sample/chance";
import { connectToSampleNetwork, loseRequest, type Pass, signIn } from "../../../tests/network";
import { signOut } from "../account/sign-out";
import type { ChatMessage } from "../chat/chat-records";
import { conversations } from "../chat/conversations";
import type { LiveChat } from "../chat/live-chat";
import { newFile, newText } from "../chat/sent-messages";
import { chatEvents } from "../events/chat-events";
import { comments, newComment } from "../posts/comments";
import { homeFeedUrl } from "../posts/home-feed";
import { loadPosts } from "../posts/load-posts";
import type { Post } from "../posts/post";
import { session, startSession } from "../session/session";
import { newPost, newStory } from "../uploads/publish";
import { kept } from "./kept";
import type { AnyKind } from "./kind";
import { givenUp, onTheirWay } from "./on-their-way";
import { outbox } from "./outbox";

/*
 * Plays stories that chance has written: people send, take back, close the app and lose the connection at any moment,
 * while another phone of theirs sends what looks the same. `STORIES="1000 from 51"` plays others.
 */
const [count = 250, first = 1] = process.env.STORIES?.split(" from ").map(Number) ?? [];

const fates = [
  "arrives",
  "is lost",
  "loses its answer",
  "has no answer for long",
  "is worked on",
  "shows before its answer",
  "breaks the server",
  "is refused by mistake",
] as const;
type Fate = (typeof fates)[number];
type Step =
  /** Things of one kind have two looks. The tries have these fates; later ones arrive. */
  | readonly ["send", look: number, ...fates: Fate[]]
  | readonly ["another phone sends", look: number]
  | readonly ["outage" | "no network" | "busy server" | "wait", seconds: number]
  /** The phone's clock is wrong by so much from then on. */
  | readonly ["the clock is set", hours: number]
  | readonly ["give up" | "restart" | "much comes" | "the place goes" | "log out"];
interface Story {
  readonly kind: keyof typeof kinds;
  readonly steps: readonly Step[];
}

let run = 0;
let post: Post;
let chat: LiveChat;
let closeChat = () => {};

/** The files of posts and stories have a size of their own, whatever they show. */
let size = 0;
const picture = () => {
  const bytes = new Uint8Array(100 + ++size);
  bytes.set([0xff, 0xd8, 0xff]);
  return { file: new File([bytes], "a.jpeg", { type: "image/jpeg" }), width: 1080, height: 1920 };
};
const pdf = (look: number) => new File(["%PDF-1.7", " ".repeat(look)], "a.pdf", { type: "application/pdf" });
const flags = { isPrivate: false, preventComment: false, preventSave: false, preventRepost: false };
const publish = (kind: AnyKind, payload = {}) =>
  outbox.send(kind, { ...payload, items: null, files: [picture()] });

const kinds = {
  message: { kind: newText, send: (look: number) => chat.say(`${run} ${look}`) },
  document: {
    kind: newFile,
    send: (look: number) =>
      chat.sendFile(pdf(look), { contentType: "pdf", contentMeta: { name: `${run} ${look > 1}.pdf` } }),
  },
  photo: {
    kind: newFile,
    send: () => chat.sendFile(picture().file, { contentType: "image", contentMeta: {} }),
  },
  comment: {
    kind: newComment,
    send: (look: number) => comments.add(post, `${run} ${look}`, { list: "FEED" }),
  },
  post: {
    kind: newPost,
    send: () => publish(newPost, { details: { ...flags, title: `${run}` } }),
  },
  story: { kind: newStory, send: () => publish(newStory) },
} as const;
type Setting = (typeof kinds)[keyof typeof kinds];

interface Own {
  readonly look: number;
  readonly fates: Fate[];
  isWanted: boolean;
  /** What the server has made of it. */
  readonly made: string[];
}
/** What the phone's user has sent, by the id that it has on its way. */
const own = new Map<string, Own>();
let next: Own | null = null;
onTheirWay.listen((all) => {
  const one = all.at(-1);
  if (one && next && !own.has(one.id)) own.set(one.id, next);
  next = null;
});
/** What looks the same has another number where it comes from another phone of the user. */
const elsewhere = 2;
/** That of what comes in great numbers. */
const much = 9;
/** The looks of what that has sent. */
let others: number[] = [];
let isElsewhere = false;
/** The looks of all that stands on the server, by its id. */
const there = new Map<string, number>();
/** What is wrong with the server or with the way there. */
const troubles = new Set<"outage" | "no network" | "busy server" | "the place goes">();

/** The server's clock is ahead of the phone's, while nobody sets that. */
const aheadMs = 40_000;
let wrongMs = 0;
const onServer = new AsyncLocalStorage<boolean>();
/** What takes real time. The clocks stand still meanwhile. */
let working = 0;
async function work<Value>(begin: () => Promise<Value>): Promise<Value> {
  working++;
  try {
    return await begin();
  } finally {
    working--;
  }
}
async function settle(): Promise<void> {
  for (let quiet = 0; quiet < 12; quiet++) {
    await setImmediate();
    if (working > 0) quiet = 0;
  }
}
/** Moves the clocks from one thing that is due to the next. */
async function during<Value>(work: Promise<Value>): Promise<Value> {
  let isOver = false;
  const end = () => {
    isOver = true;
  };
  work.then(end, end);
  await settle();
  while (!isOver) {
    await vi.advanceTimersToNextTimerAsync();
    await settle();
  }
  return work;
}
const pause = (seconds: number) => new Promise((resolve) => setTimeout(resolve, seconds * 1000));
const pass = (seconds: number) => during(pause(seconds));

async function answer(request: Request, ask: Pass): Promise<Response> {
  const pass = () =>
    work(() =>
      onServer.run(true, async () => {
        const answer = await ask();
        answer.headers.set("date", new Date(Date.now()).toUTCString());
        return answer;
      }),
    );
  const upload = async ({ look, made }: Pick<Own, "look" | "made">) => {
    const answer = await pass();
    if (!answer.ok) return answer;
    const { postId, storyId, creationTimestampUuid } = await answer.clone().json();
    const id = postId ?? storyId ?? creationTimestampUuid;
    there.set(id, look);
    made.push(id);
    return answer;
  };
  const { method, url } = request;
  const isUpload = method === "POST" && /me\/(new_(post|story)|comment$|direct-chat\/omid\/m?msg)/.test(url);
  if (isElsewhere) return isUpload ? tell(await upload({ look: others.at(-1)!, made: [] })) : pass();
  if (troubles.has("outage") || troubles.has("no network")) return loseRequest();
  if (troubles.has("busy server") && method !== "GET") return new Response("", { status: 503 });
  if (troubles.has("the place goes") && /omid|comment|latest/.test(url))
    return new Response("", { status: 404 });
  if (!isUpload) {
    const body = await request.clone().text();
    const answer = await pass();
    if (answer.ok) for (const id of there.keys()) if (body.includes(id)) there.delete(id);
    return answer;
  }
  const one = own.get(onTheirWay.value.find(({ state }) => state.value.type === "sending")!.id)!;
  const fate = one.fates.shift() ?? "arrives";
  if (fate === "arrives") return upload(one);
  if (fate === "breaks the server") return new Response("", { status: 500 });
  if (fate === "is worked on") void pause(4).then(() => upload(one));
  if (fate === "is lost" || fate === "is worked on") return loseRequest();
  const answer = await upload(one);
  if (fate === "is refused by mistake") return new Response("", { status: 500 });
  if (fate === "has no answer for long") await pause(20);
  if (fate !== "shows before its answer") return loseRequest();
  await tell(answer);
  await pause(3);
  return answer;
}

/** The phone hears of a message by an event. */
async function tell(answer: Response): Promise<Response> {
  const { encryptedBody, ...copy } = (await answer.clone().json()) as ChatMessage;
  const isReached = !troubles.has("outage") && !troubles.has("no network");
  const event = { ...copy, body: encryptedBody, chatId: "omid,sara", profilePictureLink: null };
  if (encryptedBody && isReached) chatEvents.apply({ ...event, type: "dc.newMessage" });
  return answer;
}

function trouble(what: "outage" | "no network" | "busy server", seconds: number): void {
  const setOnline = (onLine: boolean) => {
    if (what === "no network") vi.stubGlobal("navigator", { ...navigator, onLine });
    if (what === "no network" && onLine) dispatchEvent(new Event("online"));
  };
  troubles.add(what);
  setOnline(false);
  setTimeout(() => {
    troubles.delete(what);
    setOnline(true);
  }, seconds * 1000);
}

async function startApp({ kind }: Setting): Promise<void> {
  closeChat();
  await during(session().end());
  await during(startSession());
  await during(outbox.resume({ [kind.name]: async () => kind as AnyKind }));
  chat = conversations().of("omid");
  closeChat = chat.open();
  await settle();
}

async function sendElsewhere(look: number, { kind, send }: Setting): Promise<void> {
  const taken = vi.spyOn(outbox, "send").mockImplementation(async (_, payload) => payload as never);
  const payload = await during(send(look === much ? look : look - elsewhere));
  taken.mockRestore();
  others.push(look);
  isElsewhere = true;
  const options = { signal: new AbortController().signal, onSendProgress: () => {} };
  await during((kind as AnyKind).send(payload, options));
  isElsewhere = false;
}

/** Does what people do, and gives what is wrong afterwards; null where all is well. */
async function take([what, value, ...fates]: Step, name: Story["kind"]): Promise<string | null> {
  const setting = kinds[name];
  if (what === "wait") await pass(value);
  else if (what === "restart") await startApp(setting);
  else if (what === "the place goes") troubles.add(what);
  else if (what === "the clock is set") wrongMs = value * 3_600_000;
  else if (what === "outage" || what === "no network" || what === "busy server") trouble(what, value);
  else if (what === "much comes") {
    for (let count = 0; count < 20; count++) await sendElsewhere(much, setting);
    // The network refuses whoever is in a hurry.
    await pass(30);
  } else if (what === "send") {
    next = { look: value, fates: fates as Fate[], isWanted: true, made: [] };
    await during(setting.send(value));
  } else if (what === "another phone sends") {
    // Only its time tells where a comment comes from. Nobody writes the same twice within two minutes.
    const seconds = name === "comment" ? 120 : 0;
    await pass(seconds);
    await sendElsewhere(value + elsewhere, setting);
    await pass(seconds);
  } else if (what === "give up") {
    const last = onTheirWay.value.findLast(({ state }) => state.value.type !== "failed");
    if (last) own.get(last.id)!.isWanted = false;
    last?.close();
    await settle();
  } else if (what === "log out") {
    const all = onTheirWay.value;
    const signedOut = await during(signOut());
    for (const { id, ended, state } of all) {
      if (ended.aborted && state.value.type !== "done") own.get(id)!.isWanted = false;
    }
    if (!signedOut.ok) return null;
    await during(startSession());
    await during(signIn(1));
    const stays = [...own.values()].some(
      ({ isWanted, made }) => !isWanted && made.some((id) => there.has(id)),
    );
    begin();
    return stays ? "What was given up stays after the log-out." : null;
  }
  return name === "message" ? lookAtChat() : null;
}

/** What is wanted shows once, what was given up nowhere. Of another phone's messages the phone may not know yet. */
function lookAtChat(): string | null {
  const isFar = others.includes(much);
  const shown = chat.state.value.messages.map(({ content }) => content);
  for (const look of [0, 1]) {
    const count = shown.filter((content) => content === `${run} ${look}`).length;
    const least = [...own.values()].filter((one) => one.isWanted && one.look === look).length;
    const most = least + others.filter((one) => one === look + elsewhere).length;
    if ((count < least && !isFar) || count > most) return `The chat shows ${count}, not ${least}.`;
  }
  return null;
}

/** The author answers what they are asked, by what they see on the server. */
function decide(): string | null {
  const isGone = troubles.has("the place goes");
  for (const one of onTheirWay.value) {
    const { value } = one.state;
    if (value.type !== "failed") continue;
    const isQuestion = value.reason === "doubtful" || value.reason === "unwanted";
    if (isQuestion && others.length === 0) return "The author is asked what the phone could know.";
    const unwanted = [...own.values()].flatMap(({ isWanted, made }) => (isWanted ? [] : made));
    if (value.reason === "unwanted") for (const id of unwanted) there.delete(id);
    const isThere = isQuestion && own.get(one.id)?.made.some((id) => there.has(id));
    if (isGone || isThere || value.reason === "unwanted") one.close();
    else one.retry();
  }
  return null;
}

function begin(): void {
  run++;
  own.clear();
  others = [];
  there.clear();
}

async function play({ kind, steps }: Story): Promise<string | null> {
  begin();
  await startApp(kinds[kind]);
  for (const step of steps) {
    const fault = await take(step, kind);
    if (fault) return fault;
  }
  for (let times = 0; times < 8; times++) {
    await pass(200);
    const fault = decide();
    if (fault) return fault;
  }
  if (onTheirWay.value.length > 0 || givenUp.size > 0 || (await kept.isThere())) return "It never ends.";
  if (troubles.has("the place goes")) return null;
  const wanted = [...own.values()].filter(({ isWanted }) => isWanted).map(({ look }) => look);
  const [found, expected] = [[...there.values()], [...others, ...wanted]].map((all) => all.sort().join(" "));
  if (found !== expected) return `There is: ${found}. Wanted: ${expected}.`;
  await during(chat.refresh());
  return kind === "message" ? lookAtChat() : null;
}

/** Leaves nothing for the next story. */
async function playAlone(story: Story): Promise<string | null> {
  const fault = await play(story);
  await pass(400);
  troubles.clear();
  wrongMs = 0;
  await during(session().end());
  await during(startSession());
  await during(kept.clear());
  return fault;
}

function storyOf(seed: number): Story {
  let picks = 0;
  const pick = <Value>(from: readonly Value[]): Value => from[whole(0, from.length - 1, seed, picks++)]!;
  const step = (): Step => {
    const what = pick([
      ...["send", "send", "send", "send", "give up", "give up", "wait", "wait", "restart", "much comes"],
      ...["another phone sends", "outage", "no network", "busy server", "the clock is set"],
    ] as const);
    if (what === "send") return [what, pick([0, 1]), pick(fates), pick(fates)];
    if (what === "another phone sends") return [what, pick([0, 1])];
    if (what === "give up" || what === "restart" || what === "much comes") return [what];
    if (what === "the clock is set") return [what, pick([-24, -1, 0, 1, 24])];
    return [what, pick([1, 3, 10, 40, 400])];
  };
  const kind = pick(Object.keys(kinds) as (keyof typeof kinds)[]);
  const steps = Array.from({ length: pick([2, 3, 4, 5, 6, 7, 8]) }, step)
    // Nobody publishes so much.
    .filter(([what]) => what !== "much comes" || (kind !== "post" && kind !== "story"));
  const end = pick([[], [], [], [], [], [], [["the place goes"]], [["log out"]]] as const);
  return { kind, steps: [...steps, ...end] };
}

/** Leaves out what a story goes wrong without. */
async function shortest(story: Story): Promise<Story> {
  const shorter = story.steps.flatMap((step, index) => [
    story.steps.toSpliced(index, 1),
    ...(step[0] === "send" && step.length > 2 ? [story.steps.with(index, step.slice(0, -1) as never)] : []),
  ]);
  for (const steps of shorter) if (await playAlone({ ...story, steps })) return shortest({ ...story, steps });
  return story;
}

beforeAll(async () => {
  vi.stubGlobal("caches", { delete: async () => true });
  const { subtle } = crypto;
  for (const name of ["encrypt", "decrypt", "importKey"] as const) {
    const own = subtle[name].bind(subtle) as (...given: unknown[]) => Promise<unknown>;
    Object.assign(subtle, { [name]: (...given: unknown[]) => work(() => own(...given)) });
  }
  vi.useFakeTimers({
    toFake: ["setTimeout", "clearTimeout", "setInterval", "clearInterval", "performance", "Date"],
  });
  const { now } = Date;
  Date.now = () => now() + (onServer.getStore() ? aheadMs : wrongMs);
  connectToSampleNetwork(answer);
  await during(startSession());
  await during(signIn(1));
  const feed = await during(loadPosts(homeFeedUrl()));
  if (!feed.ok) throw new Error("The feed is missing.");
  post = feed.value.items.find(({ staticMetadata }) => staticMetadata?.preventComment === false)!;
});

test(
  "whatever happens, all that is wanted is there once, and nothing that was given up",
  async () => {
    const faults: string[] = [];
    for (let seed = first; seed < first + count; seed++) {
      const story = storyOf(seed);
      if (!(await playAlone(story))) continue;
      const { kind, steps } = await shortest(story);
      const fault = await playAlone({ kind, steps });
      faults.push(`${seed}: ${fault} ${kind}: ${steps.map((step) => step.join(" ")).join("; ")}`);
    }
    expect(faults).toEqual([]);
  },
  count * 20_000,
);
