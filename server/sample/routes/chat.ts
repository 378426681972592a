import { Hono } from "hono";
import { type Call, calm, member, refuse, type Sample } from "../access";
import { chatIdOf, encrypt } from "../cipher";
import { tell } from "../events";
import { body, form, textOf, wordsOf } from "../input";
import { page, pageFrom } from "../paging";
import { isBlocked } from "../rules";
import { keep } from "../uploads";
import { chatMediaAddress, chatView, lastTime, messagesFor, messageView } from "../views/chat";
import { wrapped } from "../views/links";
import { avatarAddress } from "../views/page";
import type { Chat } from "../world";

/** The conversation with the page that the address names. It begins with its first message. */
function open(context: Call) {
  const reader = member(context);
  const { world, person } = reader;
  const peer = world.people.get(context.req.param("peer")!) ?? refuse(404, "There is no such page.");
  if (peer === person) refuse(400, "This is your own page.");
  const id = chatIdOf(person.name, peer.name);
  const fresh: Chat = {
    id,
    members: [person.name, peer.name],
    messages: [],
    seen: new Map(),
    cleared: new Map(),
  };
  return { reader, person, peer, chat: world.chats.get(id) ?? fresh };
}

const tellBoth = (
  context: Call,
  { members }: Chat,
  event: string,
  data: Parameters<typeof tell>[4],
): void => {
  for (const name of members) tell(context, "chat", name, event, data);
};

/** Adds a message and tells both sides. The reply is the server's copy. */
function send(context: Call, chat: Chat, encryptedBody: string) {
  const { world, person } = member(context);
  const at = Math.max(Date.now(), (chat.messages.at(-1)?.at ?? 0) + 1);
  const message = { uuid: crypto.randomUUID(), sender: person.name, at, encryptedBody };
  world.chats.set(chat.id, chat);
  chat.messages.push(message);
  chat.seen.set(person.name, at);
  tellBoth(context, chat, "dc.newMessage", (reader) => ({
    chatId: chat.id,
    sender: person.name,
    body: encryptedBody,
    creationTimestamp: at,
    creationTimestampUuid: message.uuid,
    profilePictureLink: avatarAddress(reader, person),
  }));
  return context.json(messageView(message));
}

export const chat = new Hono<Sample>()
  .get("/me/direct-chat", (context) => {
    const reader = member(context);
    const { name } = reader.person;
    const timeOf = (chat: Chat) => lastTime(chat, name);
    const before = Number(context.req.query("nextToken") ?? Number.POSITIVE_INFINITY);
    const chats = [...reader.world.chats.values()]
      .filter((chat) => chat.members.includes(name) && timeOf(chat) > 0 && timeOf(chat) < before)
      .sort((a, b) => timeOf(b) - timeOf(a));
    const { items, links } = pageFrom(context, chats, 0, (chat) => String(timeOf(chat)));
    return context.json({ messages: wrapped(items.map((chat) => chatView(reader, chat))), links });
  })
  .get("/me/direct-chat/:peer/msg", (context) => {
    const { reader, person, chat } = open(context);
    const { items, links } = page(context, messagesFor(chat, person.name).reverse(), ({ uuid }) => uuid);
    return context.json({
      messages: items.map(messageView),
      contentUrl: chatMediaAddress(reader),
      directChat: chatView(reader, chat),
      links,
    });
  })
  .post("/me/direct-chat/:peer/msg", async (context) => {
    const { reader, person, peer, chat } = open(context);
    const encryptedBody = wordsOf(await body(context), "encryptedBody");
    if (!/^[A-Za-z\d+/]{22,}={0,2}$/.test(encryptedBody)) refuse(400, "This is no encrypted message.");
    if (isBlocked(reader.world, person.name, peer.name)) refuse(400, "This page is blocked.");
    calm(reader, "message");
    return send(context, chat, encryptedBody);
  })
  .post("/me/direct-chat/:peer/mmsg", async (context) => {
    const { reader, person, peer, chat } = open(context);
    const sent = await form(context);
    const [content, about] = [sent.get("content"), sent.get("metadata")];
    if (!(content instanceof File) || typeof about !== "string") refuse(400, "There is no file.");
    if (isBlocked(reader.world, person.name, peer.name)) refuse(429, "This page is blocked.");
    const metadata = readMetadata(about);
    const { type, path } = await keep(reader.world, content);
    const message = {
      type: metadata.contentType === "voice" ? type.replace("video", "audio") : type,
      content: path,
      metadata,
    };
    return send(context, chat, encrypt(message, chat.id, person.name));
  })
  .delete("/me/direct-chat/:peer/msg", async (context) => {
    const { chat } = open(context);
    const values = await body(context);
    const uuid = textOf(values, "creationTimestampUuid");
    const message = chat.messages.find((known) => known.uuid === uuid);
    if (!message || textOf(values, "chatId") !== chat.id) refuse(404, "There is no such message.");
    if (message.sender !== textOf(values, "sender")) refuse(400, "Somebody else has sent this message.");
    chat.messages = chat.messages.filter((known) => known !== message);
    tellBoth(context, chat, "dc.deleteMessage", {
      chatId: chat.id,
      sender: message.sender,
      creationTimestampUuid: uuid,
      creationTimestamp: Date.now(),
    });
    return context.json({ message: "Deleted." });
  })
  .post("/me/direct-chat/:peer/seen", (context) => {
    const { person, chat } = open(context);
    const seenTimestamp = Date.now();
    chat.seen.set(person.name, seenTimestamp);
    tellBoth(context, chat, "dc.seenMessage", { chatId: chat.id, sender: person.name, seenTimestamp });
    return context.json({ message: "Noted." });
  })
  .delete("/me/direct-chat/:peer/history", (context) => {
    const { person, chat } = open(context);
    chat.cleared.set(person.name, lastTime(chat, person.name));
    return context.json({ message: "Cleared." });
  })
  .delete("/me/direct-chat/:peer/dc", (context) => {
    const { reader, chat } = open(context);
    if (!reader.world.chats.delete(chat.id)) refuse(404, "There is no such chat.");
    tellBoth(context, chat, "dc.deleteDirectChat", { chatId: chat.id, creationTimestamp: Date.now() });
    return context.json({ message: "Deleted." });
  });

function readMetadata(text: string): { contentType?: unknown } {
  try {
    const metadata = JSON.parse(text);
    if (typeof metadata === "object" && metadata) return metadata;
  } catch {}
  return refuse(400, "The metadata can't be read.");
}
