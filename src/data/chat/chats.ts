import { noAnswer, type Outcome } from "~/core/outcome";
import { api } from "~/core/server-address";
import { session } from "../account/session";
import { as, request } from "../http/request";
import { ChatMessage, ChatsResponse, MessagesResponse } from "./chat";
import { encrypt, messageKey } from "./chat-cipher";
import { chatIdOf } from "./chat-id";
import { dropMessage } from "./chat-store";
import { directChats, newestFirst } from "./direct-chats";

/** What is gone already counts as deleted. */
const remove = (url: string, body?: object): Promise<Outcome> =>
  request({ method: "DELETE", url, body, success: [200, 404] });

/** The preview of a conversation whose messages the user has all deleted. */
const deletedMessage = { type: "text", content: "[tavlo.deleted_by_self]()" };

/** The requests of direct chats. `peer` is the user name of the other one. */
export const chats = {
  /** Conversations, newest first: the first page, or a further one by its address. */
  load: (url = api`me/direct-chat?pageSize=20`): Promise<Outcome<ChatsResponse>> =>
    request({ url, read: as(ChatsResponse) }),

  /** Messages, newest first, in the same way. */
  loadMessages: (peer: string, url = api`me/direct-chat/${peer}/msg`): Promise<Outcome<MessagesResponse>> =>
    request({ url, read: as(MessagesResponse) }),

  /** Sends a text. Gives the message as the server keeps it; 409 says that it had come already. */
  send: (peer: string, encryptedBody: string): Promise<Outcome<ChatMessage>> =>
    request({
      method: "POST",
      url: api`me/direct-chat/${peer}/msg`,
      body: { encryptedBody },
      success: [200, 409],
      read: as(ChatMessage),
    }),

  markSeen: (peer: string): Promise<Outcome> =>
    request({ method: "POST", url: api`me/direct-chat/${peer}/seen` }),

  /** Deletes what was said, for the user alone. */
  clearHistory: (peer: string): Promise<Outcome> => remove(api`me/direct-chat/${peer}/history`),

  /** Deletes the conversation for both sides. */
  remove: (peer: string): Promise<Outcome> => remove(api`me/direct-chat/${peer}/dc`),

  /** Deletes a message for both sides, here as well once the server agrees. */
  async removeMessage(peer: string, { sender, creationTimestampUuid }: ChatMessage): Promise<Outcome> {
    const owner = session();
    const chatId = chatIdOf(owner.userName, peer);
    // Encrypted before anything else, so that the stored chats are then read and changed in one step.
    const lastMessage = await encrypt(deletedMessage, await messageKey(sender ?? "", chatId));
    if (owner !== session()) return noAnswer;
    const lastMessageTimestamp = Date.now();
    const outcome = await remove(api`me/direct-chat/${peer}/msg`, { chatId, creationTimestampUuid, sender });
    if (!outcome.ok) return outcome;

    const [newest] = dropMessage(creationTimestampUuid, peer);
    const preview = newest?.encryptedBody
      ? {
          lastMessage: newest.encryptedBody,
          lastMessageBy: newest.sender,
          lastMessageTimestamp: newest.creationTimestamp,
        }
      : { lastMessage, lastMessageBy: sender, lastMessageTimestamp };
    directChats.change((all) =>
      newestFirst(all.map((chat) => (chat.peer?.pageId === peer ? { ...chat, chatId, ...preview } : chat))),
    );
    return outcome;
  },
};
