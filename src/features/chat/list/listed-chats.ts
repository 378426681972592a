import { Conversation } from "~/data/chat/chat";
import { newFile, newText, type SentFile, type SentText } from "~/data/chat/sent-messages";
import type { Sending } from "~/data/outbox/sending";
import { Page } from "~/data/people/page";

type SentMessage = Sending<SentText | SentFile>;

const kinds = [newText.name, newFile.name];
const peerOf = ({ peer }: Conversation): string => peer?.pageId ?? "";

/** When the last thing on its way to each peer was sent, by their names. */
export const sentAt = (onTheirWay: readonly Sending[]): ReadonlyMap<string, number> =>
  new Map(
    (onTheirWay as readonly SentMessage[])
      .filter(({ kind }) => kinds.includes(kind.name))
      .map(({ payload, number }) => [payload.peer, number]),
  );

/** The chat list as it will be once all has arrived: newest first, with people who were never written to before. */
export function withSent(
  rows: readonly Conversation[],
  sent: ReadonlyMap<string, number>,
): readonly Conversation[] {
  if (sent.size === 0) return rows;
  const listed = new Set(rows.map(peerOf));
  const fresh = [...sent.keys()]
    .filter((peer) => !listed.has(peer))
    .map((pageId) => Conversation.create({ peer: Page.create({ pageId, links: {} }), chatType: 0 }));
  const timeOf = (row: Conversation) => Math.max(row.lastMessageTimestamp ?? 0, sent.get(peerOf(row)) ?? 0);
  return [...rows, ...fresh].sort((one, other) => timeOf(other) - timeOf(one));
}
