import type { Conversation } from "~/data/chat/chat-records";

const peerOf = ({ peer }: Conversation): string => peer?.pageId ?? "";

/**
 * The chat list as it will be once all has arrived: newest first, with people who were never written to before. `sent`
 * tells when something on its way to a peer was sent last.
 */
export function withSent(
  rows: readonly Conversation[],
  sent: ReadonlyMap<string, number>,
  newRow: (peer: string) => Conversation,
): readonly Conversation[] {
  if (sent.size === 0) return rows;
  const listed = new Set(rows.map(peerOf));
  const fresh = [...sent.keys()].filter((peer) => !listed.has(peer)).map(newRow);
  const timeOf = (row: Conversation) => Math.max(row.lastMessageTimestamp ?? 0, sent.get(peerOf(row)) ?? 0);
  return [...rows, ...fresh].sort((one, other) => timeOf(other) - timeOf(one));
}
