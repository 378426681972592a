/*
 * Builds a great load of chats for one account, taking its words from the texts of the known chats
 * in turn. Each chat gets a new person, encrypted messages and seen marks for both sides.
 */
import { chatIdOf, encrypt } from "../cipher";
import { newPerson } from "../new-person";
import talk from "../texts/chats.json";
import type { World } from "../world";

const minute = 60_000;

/** What is said in the known chats, again and again. */
const words = talk.flatMap(({ messages }) =>
  messages.flatMap((line) => (typeof line === "string" && line ? line.replace(/^\S+: /, "") : [])),
);

/** Gives somebody a thousand chats, and one of them, with "crowd_1", ten thousand messages. */
export function addCrowd(world: World, name: string): void {
  for (let number = 1; number <= 1000; number++) {
    const peer = `crowd_${number}`;
    world.people.set(
      peer,
      newPerson({ name: peer, title: "", mobile: `+98913${String(number).padStart(7, "0")}` }),
    );
    const id = chatIdOf(name, peer);
    const count = number === 1 ? 10_000 : 3;
    // Each chat ends a minute before the previous one, so "crowd_1" is the latest.
    const end = Date.now() - number * minute;
    const messages = Array.from({ length: count }, (_, index) => {
      const sender = index % 3 ? peer : name;
      const content = words[(number + index) % words.length]!;
      const encryptedBody = encrypt({ type: "text", content }, id, sender);
      // Three messages fall 3, 2 and 1 minutes before the end: oldest first, and all before the
      // seen marks, so none is unread.
      return { uuid: crypto.randomUUID(), sender, at: end - (count - index) * minute, encryptedBody };
    });
    const seen = new Map([name, peer].map((member) => [member, end]));
    world.chats.set(id, { id, members: [name, peer], messages, seen, cleared: new Map() });
  }
}
