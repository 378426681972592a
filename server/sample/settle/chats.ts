import { chance, whole } from "../chance";
import { chatIdOf, encrypt } from "../cipher";
import chats from "../texts/chats.json";
import type { World } from "../world";
import { readLine } from "./read-line";

/** Conversations, encrypted as the people's own apps would have done. */
export function addChats(world: World): void {
  for (const { between, lastSaid, unread, messages } of chats) {
    const [a, b] = between as [string, string];
    const id = chatIdOf(a, b);
    let at = Date.now() - Math.round(lastSaid * 60 * 60_000);
    const said = messages
      .map(readLine)
      .reverse()
      .map(([sender, content]) => {
        const encryptedBody = encrypt({ type: "text", content }, id, sender);
        const message = { uuid: crypto.randomUUID(), sender, at, encryptedBody };
        at -= whole(15, chance(id, content, "later") < 0.15 ? 9000 : 240, id, content) * 1000;
        return message;
      })
      .reverse();
    const last = said.at(-1)!;
    const reader = last.sender === a ? b : a;
    const read = said.at(-1 - unread)!.at;
    world.chats.set(id, {
      id,
      members: [a, b],
      messages: said,
      seen: new Map([
        [last.sender, last.at],
        [reader, read],
      ]),
      cleared: new Map(),
    });
  }
}
