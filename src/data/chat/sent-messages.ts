import { mapped, type Outcome } from "~/core/outcome";
import type { Kind } from "../outbox/kind";
import { session } from "../session/session";
import { type ChatMessage, MessageDetails } from "./chat-records";
import { chats } from "./chat-requests";
import { chatStore, timeOf } from "./chat-store";
import { type Body, BodyReader } from "./read-body";

interface SentMessage {
  /** The message keeps it, as long as the app is open, when it has arrived. */
  readonly key: string;
  readonly peer: string;
}

/** A text, or an answer to a story. It is kept as it leaves. */
export interface SentText extends SentMessage {
  readonly encryptedBody: string;
}

/** What peers are told of a file. All values are texts. */
export interface FileDetails {
  readonly contentType: "image" | "video" | "voice" | "pdf";
  readonly contentMeta: Readonly<Record<string, string>>;
}

export interface SentFile<Source = unknown> extends SentMessage {
  readonly file: File;
  readonly details: FileDetails;
  /** What the file is still to be made of. */
  readonly source: Source | null;
}

/** Takes the server's copy in. The message on show stays the same one. */
function arrive(copy: ChatMessage, { peer, key }: SentMessage): void {
  const store = chatStore();
  store.keys.set(copy.creationTimestampUuid ?? "", key);
  store.take(peer, [copy]);
}

async function remove({ creationTimestampUuid }: ChatMessage, { peer }: SentMessage): Promise<Outcome> {
  const id = creationTimestampUuid ?? "";
  const removed = await chats.removeMessage(peer, id, session().userName);
  if (removed.ok) chatStore().drop(peer, id);
  return removed;
}

const isOwn = ({ sender }: ChatMessage): boolean => sender === session().userName;

const loadLatest = async (peer: string): Promise<Outcome<readonly ChatMessage[]>> =>
  mapped(await chats.loadMessages(peer), ({ messages }) => messages);

/** The newest messages, where the phone has all of them. */
function known(peer: string): readonly ChatMessage[] | null {
  const store = chatStore();
  const kept = store.messages(peer);
  const isCurrent = kept[0] && timeOf(kept[0]) === store.row(peer)?.lastMessageTimestamp;
  return isCurrent ? kept.slice(0, 10) : null;
}

export const newText: Kind<SentText, ChatMessage> = {
  name: "message",
  lane: ({ peer }) => peer,
  send: ({ peer, encryptedBody }, { signal }) => chats.send(peer, encryptedBody, { signal }),
  latest: ({ peer }) => loadLatest(peer),
  known: ({ peer }) => known(peer),
  idOf: ({ creationTimestampUuid }) => creationTimestampUuid,
  timeOf,
  // The same words have the same form, and whatever was there before doesn't count.
  isOf: (copy, { encryptedBody }) => isOwn(copy) && copy.encryptedBody === encryptedBody,
  patienceSeconds: 5,
  arrived: arrive,
  remove,
};

/** The server encrypts what it says of a file: only once that is read it can be known again. */
interface FileCopy {
  readonly copy: ChatMessage;
  readonly body: Body | null;
}
const unread = (copy: ChatMessage): FileCopy => ({ copy, body: null });

/** A file that is ready. `features/chat/send-media.ts` makes those that aren't. */
export const newFile: Kind<SentFile, FileCopy> = {
  name: "chatFile",
  lane: ({ peer }) => peer,
  send: async ({ peer, file, details }, options) =>
    mapped(await chats.sendFile(peer, file, details, options), unread),
  async latest({ peer }) {
    const loaded = await loadLatest(peer);
    if (!loaded.ok) return loaded;
    const reader = new BodyReader(session().userName, peer);
    const read = loaded.value.map(async (copy) => ({ copy, body: await reader.read(copy) }));
    return { ok: true, value: await Promise.all(read) };
  },
  known: ({ peer }) => known(peer)?.map(unread) ?? null,
  idOf: ({ copy }) => copy.creationTimestampUuid,
  timeOf: ({ copy }) => timeOf(copy),
  isOf: ({ copy, body }, { details }) =>
    isOwn(copy) && JSON.stringify(body?.details) === JSON.stringify(MessageDetails.fromJson(details)),
  patienceSeconds: 60,
  arrived: ({ copy }, sent) => arrive(copy, sent),
  remove: ({ copy }, sent) => remove(copy, sent),
};
