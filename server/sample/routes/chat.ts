import { Hono } from "hono";
import { type Call, calm, member, refuse, type Sample } from "../access";
import { encrypt } from "../cipher";
import { doerOf } from "../events";
import { body, form, textOf, wordsOf } from "../input";
import { page, pageFrom } from "../paging";
import { isBlocked } from "../rules";
import { chatOf, markSeen, say, tellBoth } from "../talk";
import { keep } from "../uploads";
import { chatMediaAddress, chatView, lastTime, messagesFor, messageView } from "../views/chat";
import { wrapped } from "../views/links";
import type { Chat } from "../world";

/** The conversation with the page that the address names. */
function open(context: Call) {
  const reader = member(context);
  const { world, person } = reader;
  const peer = world.people.get(context.req.param("peer")!) ?? refuse(404, "There is no such page.");
  if (peer === person) refuse(400, "This is your own page.");
  return { reader, person, peer, chat: chatOf(world, person, peer), doer: doerOf(reader) };
}

/** The reply is the server's copy. */
function send(context: Call, chat: Chat, encryptedBody: string) {
  const reader = member(context);
  const message = say(reader.world, doerOf(reader), chat, reader.person, encryptedBody);
  reader.world.onMessage(chat, reader.person);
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
    const { type, path } = await keep(content);
    const message = {
      type: metadata.contentType === "voice" ? type.replace("video", "audio") : type,
      content: path,
      metadata,
    };
    return send(context, chat, encrypt(message, chat.id, person.name));
  })
  .delete("/me/direct-chat/:peer/msg", async (context) => {
    const { reader, chat, doer } = open(context);
    const values = await body(context);
    const uuid = textOf(values, "creationTimestampUuid");
    const sender = textOf(values, "sender");
    const message = chat.messages.find((known) => known.uuid === uuid && known.sender === sender);
    // Either may delete what the other one wrote, too.
    if (!message || textOf(values, "chatId") !== chat.id) refuse(404, "There is no such message.");
    chat.messages = chat.messages.filter((known) => known !== message);
    tellBoth(reader.world, doer, chat, "dc.deleteMessage", {
      chatId: chat.id,
      sender: message.sender,
      creationTimestampUuid: uuid,
      creationTimestamp: Date.now(),
    });
    return context.json({ message: "Deleted." });
  })
  .post("/me/direct-chat/:peer/seen", (context) => {
    const { reader, person, chat, doer } = open(context);
    markSeen(reader.world, doer, chat, person);
    return context.json({ message: "Noted." });
  })
  .delete("/me/direct-chat/:peer/history", (context) => {
    const { person, chat } = open(context);
    chat.cleared.set(person.name, lastTime(chat, person.name));
    return context.json({ message: "Cleared." });
  })
  .delete("/me/direct-chat/:peer/dc", (context) => {
    const { reader, chat, doer } = open(context);
    if (!reader.world.chats.delete(chat.id)) refuse(404, "There is no such chat.");
    tellBoth(reader.world, doer, chat, "dc.deleteDirectChat", {
      chatId: chat.id,
      creationTimestamp: Date.now(),
    });
    return context.json({ message: "Deleted." });
  });

function readMetadata(text: string): { contentType?: unknown } {
  try {
    const metadata = JSON.parse(text);
    if (typeof metadata === "object" && metadata) return metadata;
  } catch {}
  return refuse(400, "The metadata can't be read.");
}
