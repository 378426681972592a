/** The id of a conversation: both user names in the order of their code units, the same on every client. */
export const chatIdOf = (one: string, other: string): string => [one, other].sort().join(",");

/** The other one of the two in a conversation. Throws when the id doesn't name two users, `user` among them. */
export function peerOf(chatId: string | null, user: string): string {
  const names = chatId?.split(",") ?? [];
  if (names.length !== 2 || !names.includes(user)) throw new Error("The chat is another user's.");
  return names[0] === user ? names[1]! : names[0]!;
}
