import { beforeEach, expect, test, vi } from "vitest";
import { done } from "~/core/outcome";
import { readServerEvent } from "~/data/events/server-event";
import { serverEvents } from "~/data/events/server-events";
import { onTheirWay } from "~/data/outbox/on-their-way";
import { homeFeedUrl } from "~/data/posts/home-feed";
import { loadPosts } from "~/data/posts/load-posts";
import { posts } from "~/data/posts/posts";
import { startSession } from "~/data/session/session";
import { connectToSampleNetwork, type Pass, signIn } from "../../../tests/network";
import { PostComments } from "./post-comments";

/** Holds requests back, or answers them itself. */
let between: (request: Request, pass: Pass) => Promise<Response> | undefined;

beforeEach(async () => {
  between = () => undefined;
  connectToSampleNetwork((request, pass) => between(request, pass));
  await startSession();
  await signIn(1);
});

async function openPost(): Promise<PostComments> {
  const feed = await loadPosts(homeFeedUrl());
  if (!feed.ok) throw new Error("The feed is missing.");
  const post = feed.value.items.find(({ staticMetadata }) => staticMetadata?.preventComment === false)!;
  const comments = new PostComments(post, { list: "FEED" });
  comments.start();
  await loaded(comments);
  return comments;
}

const loaded = ({ list }: PostComments) =>
  vi.waitFor(() => expect(list.state.value).toMatchObject({ isLoaded: true, busy: null }));
const items = ({ list }: PostComments) => list.state.value.items;
const messages = (comments: PostComments) => items(comments).map(({ message }) => message);
const count = ({ post }: PostComments) => posts.of(post).commentCount;

/** Writes it, and waits until it is there. */
async function say(comments: PostComments, message: string): Promise<void> {
  expect(await comments.add(message)).toEqual(done);
  await vi.waitUntil(() => onTheirWay.value.length === 0);
}

function tell(type: "po.newComment" | "po.removeComment", comments: PostComments, uuid: string | null): void {
  const { postId } = comments.post;
  const data = { postId, body: "Hi", creationTimestamp: 1, creationTimestampUuid: uuid };
  serverEvents.apply(readServerEvent(type, data)!);
}

test("a comment shows and counts once, whether the server's answer or its event comes first", async () => {
  const comments = await openPost();
  const [before, countBefore] = [messages(comments), count(comments)];
  await say(comments, "Hi");
  const stored = items(comments)[0]!;
  tell("po.newComment", comments, stored.creationTimestampUuid);
  expect(messages(comments)).toEqual(["Hi", ...before]);

  between = ({ url }, pass) =>
    url.endsWith("/me/comment")
      ? pass().then(async (answer) => {
          tell("po.newComment", comments, (await answer.clone().json()).creationTimestampUuid);
          return answer;
        })
      : undefined;
  await say(comments, "Hi");
  expect(messages(comments)).toEqual(["Hi", "Hi", ...before]);
  await vi.waitFor(() => expect(count(comments)).toBe(countBefore + 2));

  await comments.delete(stored);
  tell("po.removeComment", comments, stored.creationTimestampUuid);
  tell("po.removeComment", comments, items(comments)[0]!.creationTimestampUuid);
  expect(messages(comments)).toEqual(before);
});

test("what is written and deleted while the list is on its way isn't undone by it", async () => {
  const comments = await openPost();
  await say(comments, "Old");
  const [old, ...rest] = items(comments);

  let answer: Response | undefined;
  let isHere = false;
  between = ({ url }, pass) =>
    url.includes("/comments/") && !answer
      ? pass().then(async (list) => {
          answer = list;
          await vi.waitUntil(() => isHere);
          return list;
        })
      : undefined;
  const refreshed = comments.list.refresh();
  await vi.waitUntil(() => answer);
  await say(comments, "New");
  await comments.delete(old!);
  isHere = true;
  await refreshed;
  expect(messages(comments)).toEqual(["New", ...rest.map(({ message }) => message)]);
});

test("who has written much has to wait until the comments are opened again", async () => {
  const comments = await openPost();
  const statuses = [];
  for (let index = 0; index < 7; index++) {
    const added = await comments.add(`Number ${index}`);
    statuses.push(added.ok || added.status);
  }
  expect(statuses).toEqual([true, true, true, true, true, true, 429]);
  expect((await new PostComments(comments.post, comments.seenIn).add("Later")).ok).toBe(true);
});
