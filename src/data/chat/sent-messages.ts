import { mapped, type Outcome, succeeded } from "~/core/outcome";
import type { ListPage } from "~/core/paged-list";
import { withoutTemplate } from "~/core/server-address";
import type { Kind } from "../outbox/kind";
import { outbox } from "../outbox/outbox";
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

/** A text, or an answer to a story. It is kept as it leaves. No other one has the same form, whatever it says. */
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

async function loadLatest(peer: string, more?: string): Promise<Outcome<ListPage<ChatMessage>>> {
  // Right after a start the phone's chats may not be open yet, and what is found belongs there.
  const [page] = await Promise.all([chats.loadMessages(peer, more), chatStore().opened]);
  return mapped(page, ({ messages, links }) => ({ items: messages, more: withoutTemplate(links.more) }));
}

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
  latest: ({ peer }, more) => loadLatest(peer, more),
  known: ({ peer }) => known(peer),
  idOf: ({ creationTimestampUuid }) => creationTimestampUuid,
  timeOf,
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
  async latest({ peer }, more) {
    const loaded = await loadLatest(peer, more);
    if (!loaded.ok) return loaded;
    const reader = new BodyReader(session().userName, peer);
    const read = loaded.value.items.map(async (copy) => ({ copy, body: await reader.read(copy) }));
    return succeeded({ items: await Promise.all(read), more: loaded.value.more });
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

/** Sends a file. `kind` may still have to make it of its source. */
export function sendFile<Source>(
  kind: typeof newFile,
  peer: string,
  file: File,
  { contentType, contentMeta }: FileDetails,
  source: Source,
): Promise<unknown> {
  const key = crypto.randomUUID();
  // Of a document peers show the name, of all others at most the time. What they don't show tells the file apart from
  // whatever looks like it.
  const unseen = contentType === "pdf" ? "time" : "name";
  const details = { contentType, contentMeta: { ...contentMeta, [unseen]: key } };
  return outbox.send(kind, { key, peer, file, details, source });
}
