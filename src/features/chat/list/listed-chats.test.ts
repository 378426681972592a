import { expect, test } from "vitest";
import { Conversation } from "~/data/chat/chat-records";
import { Page } from "~/data/people/page";
import { withSent } from "./listed-chats";

const row = (pageId: string, lastMessageTimestamp: number) =>
  Conversation.create({ peer: Page.create({ pageId }), lastMessageTimestamp });

test.each<[sent: [string, number][], order: string[]]>([
  [[], ["a", "b", "c"]],
  [[["c", 40]], ["c", "a", "b"]],
  // Refused a while ago, with other chats going on.
  [[["c", 25]], ["a", "c", "b"]],
  [[["new", 40]], ["new", "a", "b", "c"]],
])("with %j on its way the chats stand in their order", (sent, order) => {
  const rows = withSent([row("a", 30), row("b", 20), row("c", 10)], new Map(sent), (peer) => row(peer, 0));
  expect(rows.map(({ peer }) => peer!.pageId)).toEqual(order);
});
