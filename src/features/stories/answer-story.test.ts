import { expect, test, vi } from "vitest";
import { conversations } from "~/data/chat/conversations";
import { newText } from "~/data/chat/sent-messages";
import { outbox } from "~/data/outbox/outbox";
import { Page } from "~/data/people/page";
import { session, startSession } from "~/data/session/session";
import { connectToSampleNetwork, loseRequest, signIn } from "../../../tests/network";
import { answerStory } from "./answer-story";

test("a chat that begins with an answer to a story shows whose it is, even if the answer goes out after a restart", async () => {
  let isOffline = false;
  connectToSampleNetwork(() => (isOffline ? loseRequest() : undefined));
  await startSession();
  await signIn(4);
  const links = { profilePicture: "https://media.example/cat.webp" };
  await conversations().store.opened;
  expect(conversations().store.row("oliver_cats")).toBeUndefined();
  isOffline = true;
  await answerStory(Page.create({ pageId: "oliver_cats", links }), "7", "So much light!");
  await session().end();
  isOffline = false;
  await startSession();
  await conversations().store.opened;
  await outbox.resume({ message: async () => newText });
  const row = () => conversations().store.row("oliver_cats");
  await vi.waitFor(() => expect(row()?.peer?.links).toEqual(links), 20_000);
});
