import { afterEach, beforeAll, beforeEach, expect, test, vi } from "vitest";
import { done } from "~/core/outcome";
import { wait } from "~/core/wait";
import { connectToSampleNetwork, loseAnswer, loseRequest, type Pass, signIn } from "../../../tests/network";
import { chatEvents } from "../events/chat-events";
import { onTheirWay } from "../outbox/on-their-way";
import { outbox } from "../outbox/outbox";
import { session, startSession } from "../session/session";
import { chats } from "./chat-requests";
import { conversations } from "./conversations";
import type { LiveChat } from "./live-chat";
import { newFile, newText } from "./sent-messages";

type Answer = (pass: Pass) => Response | Promise<Response>;
const pass: Answer = (pass) => pass();
const refuse =
  (status: number): Answer =>
  () =>
    new Response("", { status });

const document = [
  new File(["%PDF-1.7"], "a.pdf", { type: "application/pdf" }),
  { contentType: "pdf", contentMeta: { name: "a.pdf" } },
] as const;

/** What becomes of the messages that are sent, one after the other. */
let answers: Answer[] = [];
let sent = 0;
let chat: LiveChat;
let close: () => void;

/** Lets time pass until something is so. */
const until = (isSo: () => unknown) => vi.waitFor(isSo, { timeout: 200_000, interval: 200 });
const shown = () =>
  chat.state.value.messages.map(({ content, sending }) => (sending ? `${content} …` : content));
async function onServer(): Promise<number> {
  const page = await chats.loadMessages("omid");
  return page.ok ? page.value.messages.length : Number.NaN;
}

beforeAll(async () => {
  connectToSampleNetwork((request, pass) => {
    if (request.method !== "POST" || !/direct-chat\/omid\/m?msg/.test(request.url)) return;
    sent++;
    return answers.shift()?.(pass);
  });
  await startSession();
  await signIn(1);
});
beforeEach(async () => {
  vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout", "setInterval", "clearInterval", "performance"] });
  answers = [];
  chat = conversations().of("omid");
  close = chat.open();
  await until(() => expect(chat.state.value).toMatchObject({ isLoaded: true, isBusy: false }));
  await chat.clearHistory();
  expect(shown()).toEqual([]);
  sent = 0;
});
afterEach(() => {
  close();
  vi.useRealTimers();
  vi.restoreAllMocks();
});

test.each<[what: string, answers: Answer[], tries: number]>([
  ["arrives", [pass], 1],
  ["is lost on the way", [loseRequest], 2],
  ["has arrived, but whose answer is lost", [loseAnswer], 1],
  ["the server had already", [async (pass) => new Response(await (await pass()).text(), { status: 409 })], 1],
])("of two equal texts the first %s, and both are there once", async (_, first, tries) => {
  answers = first;
  await Promise.all([chat.say("😍"), chat.say("😍")]);
  await until(() => expect(shown()).toEqual(["😍", "😍"]));
  expect(onTheirWay.value).toEqual([]);
  expect(sent).toBe(tries + 1);
  expect(await onServer()).toBe(2);
});

test("a long text and a short one keep their order", async () => {
  await Promise.all([chat.say("x".repeat(700_000)), chat.say("short")]);
  await until(() => expect(shown().map(({ length }) => length)).toEqual([700_000, 5]));
});

test("what is on its way stands below what comes meanwhile, and stays the same message when it arrives", async () => {
  let arrive = () => {};
  const held: Answer = (pass) =>
    new Promise((resolve) => {
      arrive = () => resolve(pass());
    });
  answers = [held];
  await chat.say("first");
  await chat.answerStory("7", "second");
  await until(() => expect(shown()).toEqual(["first …", "second …"]));
  const keys = () => chat.state.value.messages.map(({ key }) => key);
  const before = keys();
  const peerSays = { creationTimestamp: Date.now() - 1, creationTimestampUuid: "a", sender: "omid" };
  conversations().take("omid", [{ ...peerSays, encryptedBody: null, type: null, metadata: null }]);
  await until(() => expect(shown()).toEqual(["", "first …", "second …"]));
  arrive();
  await until(() => expect(shown()).toEqual(["", "first", "second"]));
  expect(keys()).toEqual(["a", ...before]);
  expect(chat.state.value.messages[2]).toMatchObject({
    type: "replyStory",
    details: { metadata: { storyId: "7" } },
  });
});

test("an event that is faster than the answer doubles nothing", async () => {
  const most = vi.fn();
  const stop = chat.state.listen(({ messages }) => most(messages.length));
  const tellFirst: Answer = async (pass) => {
    const answer = await pass();
    const { encryptedBody: body, ...copy } = await answer.clone().json();
    const event = { ...copy, body, chatId: "omid,sara", profilePictureLink: null };
    chatEvents.apply({ ...event, type: "dc.newMessage" });
    return answer;
  };
  answers = [tellFirst, tellFirst];
  await chat.say("hi");
  await until(() => expect(shown()).toEqual(["hi"]));
  expect(Math.max(...most.mock.calls.flat())).toBe(1);
  await chat.sendFile(...document);
  await until(() => expect(chat.state.value.messages[1]?.id).toEqual(expect.any(String)));
  expect(Math.max(...most.mock.calls.flat())).toBe(2);
  stop();
});

test("what was deleted before its answer came is gone for both, and isn't taken for the next one of its name", async () => {
  const silent: Answer = (pass) => pass().then(() => new Promise<never>(() => {}));
  answers = [silent, silent, pass, loseRequest, pass];
  vi.spyOn(newFile, "patienceSeconds", "get").mockReturnValue(2);
  const [, details] = document;
  await Promise.all([chat.say("secret"), chat.sendFile(...document)]);
  await until(async () => expect(await onServer()).toBe(2));
  const there = await chats.loadMessages("omid");
  const { removeMessage } = chats;
  vi.spyOn(chats, "removeMessage").mockImplementation(async (...message) => {
    await wait(0.3);
    return removeMessage(...message);
  });
  for (const { sending } of chat.state.value.messages) sending!.close();
  const shown = new Set<string>();
  const stop = chat.state.listen(({ messages }) => {
    for (const { id, content } of messages) if (id) shown.add(content);
  });
  if (there.ok) conversations().take("omid", there.value.messages);
  await chat.say("better");
  await chat.sendFile(new File(["%PDF-1.7 better"], "a.pdf", { type: "application/pdf" }), details);
  await until(() => expect(onTheirWay.value).toEqual([]));
  expect(sent).toBe(5);
  await until(async () => expect(await onServer()).toBe(2));
  expect(chat.state.value.messages.map(({ type }) => type)).toEqual(["text", "application/pdf"]);
  expect(shown).not.toContain("secret");
  stop();
});

test("a message that arrives while its author looks at what can be done with it is deleted all the same", async () => {
  let arrive = () => {};
  const held = new Promise<void>((resolve) => {
    arrive = resolve;
  });
  answers = [(pass) => held.then(pass)];
  await chat.say("regretted");
  await until(() => expect(shown()).toEqual(["regretted …"]));
  const [message] = chat.state.value.messages;
  arrive();
  await until(() => expect(onTheirWay.value).toEqual([]));
  expect(await chat.remove(message!)).toEqual(done);
  expect([await onServer(), shown()]).toEqual([0, []]);
});

test("what the server refuses waits for its author, and holds up nothing", async () => {
  answers = [refuse(400)];
  await chat.say("refused");
  await chat.say("taken");
  await until(() => expect(shown()).toEqual(["taken", "refused …"]));
  const [, refused] = chat.state.value.messages;
  expect(refused!.sending!.state.value).toEqual({ type: "failed", reason: "refused", status: 400 });
  refused!.sending!.retry();
  await until(() => expect(shown()).toEqual(["taken", "refused"]));

  answers = [refuse(429)];
  sent = 0;
  await chat.sendFile(...document);
  await until(() => expect(chat.state.value.messages[2]?.sending?.state.value.type).toBe("failed"));
  expect(sent).toBe(1);
  await chat.remove(chat.state.value.messages[2]!);
  await until(() => expect(shown()).toEqual(["taken", "refused"]));
});

test("whoever deletes a chat sends nothing there any more", async () => {
  answers = [refuse(400)];
  await chat.say("refused");
  await until(() => expect(chat.state.value.messages[0]?.sending?.state.value.type).toBe("failed"));
  expect(await conversations().remove("omid")).toEqual(done);
  await until(() => expect(shown()).toEqual([]));
  expect(onTheirWay.value).toEqual([]);
});

test("a text and a file whose answers were lost as the app was closed are known again after a start", async () => {
  await chat.say("kept");
  await until(() => expect(shown()).toEqual(["kept"]));
  const endsTheApp: Answer = async (pass) => {
    await pass();
    return new Promise(() => {});
  };
  answers = [endsTheApp, endsTheApp];
  await chat.say("kept");
  await chat.sendFile(...document);
  await until(() => expect(sent).toBe(3));
  await until(async () => expect(await onServer()).toBe(3));

  const ended = session().end();
  await vi.advanceTimersByTimeAsync(1);
  await ended;
  await startSession();
  chat = conversations().of("omid");
  expect(onTheirWay.value).toEqual([]);
  await outbox.resume({ message: async () => newText, chatFile: async () => newFile });
  close = chat.open();
  const arrived = () => chat.state.value.messages.filter(({ id }) => id).map(({ type }) => type);
  await until(() => expect(arrived()).toEqual(["text", "text", "application/pdf"]));
  expect(chat.state.value.messages).toHaveLength(3);
  expect(sent).toBe(3);
  expect(await onServer()).toBe(3);
});
