import { extname } from "node:path";
import { chance, whole } from "../chance";
import { chatIdOf, encrypt } from "../cipher";
import { shippedFile } from "../library";
import { day } from "../rules";
import chats from "../texts/chats.json";
import type { ChatMessage, World } from "../world";
import { readLine } from "./read-line";

const minute = 60_000;

/** A text, which may answer the other one's last story, or a file with the seconds that it plays for. */
interface Said {
  from: string;
  says?: string;
  answersStory?: boolean;
  sends?: string;
  name?: string;
  seconds?: number;
}

interface Talk {
  between: string[];
  /** Hours ago. */
  lastSaid: number;
  unread: number;
  /** "sara: Hello", or what is more than a text. At an empty line a day or two pass. */
  messages: (string | Said)[];
}

function read(line: string): Said {
  const [from, says] = readLine(line);
  return { from, says };
}

/** What a file is sent as, by its ending. Apps write the length of clips and of voices in ways of their own. */
const kinds: Record<string, (name: string, seconds: string) => [type: string, kind: string, about: object]> =
  {
    ".jpg": (name) => ["image/jpeg", "image", { name }],
    ".pdf": (name) => ["application/pdf", "pdf", { name }],
    ".mp4": (name, time) => ["video/mp4", "video", { name, thumbnail: "", time: `0:00:${time}` }],
    ".m4a": (name, time) => ["audio/mp4", "voice", { name, thumbnail: "", time: `00 : ${time}` }],
  };

/** The story that somebody had told last at a time. */
const storyBefore = ({ stories }: World, author: string, at: number): string =>
  [...stories.values()].findLast((story) => story.author === author && story.createdAt < at)?.id ?? "";

function plainText(world: World, said: Said, peer: string, at: number): object {
  const { says: content, answersStory, sends, name = "", seconds = 0 } = said;
  if (sends) {
    const [type, contentType, contentMeta] = kinds[extname(sends)]!(name, String(seconds).padStart(2, "0"));
    return { type, content: shippedFile(sends).path, metadata: { contentType, contentMeta } };
  }
  if (!answersStory) return { type: "text", content };
  const contentMeta = { storyId: storyBefore(world, peer, at) };
  return { type: "replyStory", content, metadata: { contentType: "replyStory", contentMeta } };
}

/** Conversations, encrypted as the people's own apps would have done. */
export function addChats(world: World): void {
  for (const { between, lastSaid, unread, messages } of chats as Talk[]) {
    const [a, b] = between as [string, string];
    const id = chatIdOf(a, b);
    const said: ChatMessage[] = [];
    let at = Date.now() - Math.round(lastSaid * 60 * minute);
    for (const [place, line] of [...messages.entries()].reverse()) {
      if (line === "") {
        at -= Math.round(day * (0.7 + 1.2 * chance(id, place, "days")));
        continue;
      }
      const message = typeof line === "string" ? read(line) : line;
      const { from: sender } = message;
      const encryptedBody = encrypt(plainText(world, message, sender === a ? b : a, at), id, sender);
      said.unshift({ uuid: crypto.randomUUID(), sender, at, encryptedBody });
      at -= whole(15, chance(id, place, "later") < 0.1 ? 5000 : 240, id, place) * 1000;
    }
    const last = said.at(-1)!;
    const reader = last.sender === a ? b : a;
    world.chats.set(id, {
      id,
      members: [a, b],
      messages: said,
      seen: new Map([
        [last.sender, last.at],
        [reader, said.at(-1 - unread)!.at],
      ]),
      cleared: new Map(),
    });
  }
}
