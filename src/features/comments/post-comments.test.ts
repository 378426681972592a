import { beforeEach, expect, test, vi } from "vitest";
import { ApiUrl } from "~/core/api-url";
import { toasts } from "~/core/toast";
import { loadLanguage } from "~/core/translations";
import { feedsRepository } from "~/data/api/feeds-repository";
import { postRepository } from "~/data/api/post-repository";
import { serverEvents } from "~/data/events/server-events";
import { readServerEvent } from "~/data/models/server-event";
import { posts } from "~/data/posts";
import { startSession } from "~/data/session";
import { connectToSampleNetwork, signIn } from "../../../tests/network";
import { PostComments } from "./post-comments";

/** Holds requests back, or answers them itself. */
let between: (request: Request) => Promise<Response> | Response | undefined;

beforeEach(async () => {
  between = () => undefined;
  connectToSampleNetwork((request) => between(request));
  await startSession();
  await signIn(1);
  await loadLanguage("en");
});

async function openPost(): Promise<PostComments> {
  const page = await feedsRepository.getPostsApi(ApiUrl.feed());
  const post = page!.contentMetadataList.find(({ staticMetadata }) => !staticMetadata?.preventComment)!;
  posts.add([post]);
  return new PostComments(post, { env: "FEED" });
}

const loaded = (comments: PostComments) =>
  vi.waitFor(() => expect(comments.list.state).toMatchObject({ type: "Loaded", busy: null }));
const messages = (comments: PostComments) => comments.list.state.items.map(({ message }) => message);
const count = ({ post }: PostComments) => posts.of(post).commentCount;

function tell(type: "po.newComment" | "po.removeComment", comments: PostComments, uuid: string | null): void {
  const data = {
    postId: comments.post.postId,
    body: "Hi",
    creationTimestamp: 1,
    creationTimestampUuid: uuid,
  };
  serverEvents.apply(readServerEvent(type, data)!);
}

test("a comment shows and counts once, whether the server's answer or its event comes first", async () => {
  const comments = await openPost();
  await loaded(comments);
  const before = messages(comments);
  const countBefore = count(comments);
  expect(await comments.add("Hi")).toBe(true);
  const stored = comments.list.state.items[0]!;
  tell("po.newComment", comments, stored.creationTimestampUuid);
  expect(messages(comments)).toEqual(["Hi", ...before]);
  expect(count(comments)).toBe(countBefore + 1);

  const addComment = vi.spyOn(postRepository, "addComment").mockImplementationOnce(async () => {
    tell("po.newComment", comments, "second");
    return { ...stored, creationTimestampUuid: "second" };
  });
  expect(await comments.add("Hi")).toBe(true);
  expect(addComment).toHaveBeenCalled();
  expect(messages(comments)).toEqual(["Hi", "Hi", ...before]);

  await comments.delete(stored);
  tell("po.removeComment", comments, stored.creationTimestampUuid);
  tell("po.removeComment", comments, "second");
  expect(messages(comments)).toEqual(before);
  await vi.waitFor(() => expect(count(comments)).toBe(countBefore));
});

test("what is written and deleted while the list is on its way isn't undone by it", async () => {
  const comments = await openPost();
  await loaded(comments);
  await comments.add("Old");
  const old = comments.list.state.items[0]!;
  const rest = messages(comments).slice(1);

  const ask = globalThis.fetch;
  let onItsWay: "asked" | "answered" | "here" | undefined;
  between = (request) => {
    if (onItsWay || !request.url.includes("/comments/")) return;
    onItsWay = "asked";
    return ask(request).then(async (answer) => {
      onItsWay = "answered";
      await vi.waitUntil(() => onItsWay === "here");
      return answer;
    });
  };
  comments.list.add({ type: "Refresh" });
  await vi.waitUntil(() => onItsWay === "answered");
  await comments.add("New");
  await comments.delete(old);
  onItsWay = "here";
  await loaded(comments);
  expect(messages(comments)).toEqual(["New", ...rest]);
});

test("a text that can't be sent is the user's to send again, also after too many", async () => {
  const comments = await openPost();
  await loaded(comments);
  const before = messages(comments);
  between = ({ url }) => (url.endsWith("/me/comment") ? Response.error() : undefined);
  expect(await comments.add("Lost")).toBe(false);
  expect(messages(comments)).toEqual(before);

  between = () => undefined;
  const answers = [];
  for (let index = 0; index < 7; index++) answers.push(await comments.add(`Number ${index}`));
  expect(answers).toEqual([true, true, true, true, true, true, false]);
  expect(toasts.value?.message).toBe("Not so fast! Try again later.");
  comments.close();

  const again = new PostComments(comments.post, comments.place);
  expect(await again.add("Later")).toBe(true);
});

test("the server's refusal to delete loads the list anew", async () => {
  const comments = await openPost();
  await loaded(comments);
  const [first] = comments.list.state.items;
  comments.list.change((all) => all.slice(1));
  await comments.delete({ ...first!, creationTimestampUuid: "unknown" });
  await vi.waitFor(() => expect(comments.list.state.items[0]).toEqual(first));
  expect(toasts.value?.message).toBe("This is no longer there.");
});
