import { decrypt, encrypt } from "./cipher";
import type { Device } from "./mailbox";
import { chatOf, markSeen, say } from "./talk";
import answers from "./texts/answers.json";
import type { Chat, Person, World } from "./world";

/** Acts on no device of the app. */
const nobody: Device = { id: "companion" };
const [readsAfter, answersAfter] = [1500, 3500];

/** What may be said to a message: in its language, to a question, a picture and so on. */
function answersTo(chat: Chat, sender: Person): string[] {
  const plain = decrypt(chat.messages.at(-1)!.encryptedBody, chat.id, sender.name);
  const { contentType = "text" } = (plain?.metadata ?? {}) as { contentType?: string };
  const text = ["text", "replyStory"].includes(contentType) ? String(plain?.content) : "";
  const language = /\p{Script=Arabic}/u.test(text) ? "fa" : /[a-z]/i.test(text) ? "en" : sender.language;
  const all: Record<string, string[]> = answers[language];
  return all[contentType === "text" && /[?؟]/.test(text) ? "question" : contentType] ?? all.text!;
}

/** Lets somebody greet new accounts, and read and answer messages after a moment, so that nobody is alone here. */
export function addCompanion(world: World, name: string): void {
  const companion = world.people.get(name)!;
  const waiting = new Map<string, NodeJS.Timeout>();
  // Several messages in a row get one answer.
  const later = (chat: Chat, milliseconds: number, act: () => void) => {
    clearTimeout(waiting.get(chat.id));
    waiting.set(chat.id, setTimeout(act, milliseconds).unref());
  };
  const tell = (chat: Chat, content: string) =>
    say(world, nobody, chat, companion, encrypt({ type: "text", content }, chat.id, name));

  world.onNewcomer = (person) => {
    const chat = chatOf(world, companion, person);
    later(chat, answersAfter, () => tell(chat, answers[person.language].welcome[0]!));
  };
  world.onMessage = (chat, sender) => {
    if (!chat.members.includes(name)) return;
    later(chat, readsAfter, () => {
      // It may have been deleted meanwhile, with its conversation too.
      if (!world.chats.has(chat.id) || chat.messages.at(-1)?.sender !== sender.name) return;
      markSeen(world, nobody, chat, companion);
      const choice = answersTo(chat, sender);
      later(chat, answersAfter, () => tell(chat, choice[chat.messages.length % choice.length]!));
    });
  };
}
