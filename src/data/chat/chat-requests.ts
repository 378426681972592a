import type { Outcome } from "~/core/outcome";
import { api, withoutTemplate } from "~/core/server-address";
import { as, request } from "../http/request";
import type { SendOptions } from "../outbox/kind";
import { session } from "../session/session";
import { chatIdOf } from "./chat-id";
import { ChatMessage, ChatsResponse, MessagesResponse } from "./chat-records";

/** What is gone already counts as deleted. */
const remove = (url: string, body?: object): Promise<Outcome> =>
  request({ method: "DELETE", url, body, success: [200, 404] });

export const firstChats = (): string => api`me/direct-chat?pageSize=20`;

/** The requests of direct chats. `peer` is the user name of the other one. */
export const chats = {
  /** Conversations, newest first: the first page, or a further one by its address. */
  load: (url = firstChats()): Promise<Outcome<ChatsResponse>> => request({ url, read: as(ChatsResponse) }),

  /**
   * Messages, newest first: those that were written last, or a further page by its address. One that holds none but
   * names a next one leads on to that.
   */
  async loadMessages(
    peer: string,
    url = api`me/direct-chat/${peer}/msg`,
  ): Promise<Outcome<MessagesResponse>> {
    const page = await request({ url, read: as(MessagesResponse) });
    const next = page.ok && page.value.messages.length === 0 && withoutTemplate(page.value.links.more);
    return next && next !== url ? chats.loadMessages(peer, next) : page;
  },

  /** Sends a text. Gives the message as the server keeps it; 409 says that it had come already. */
  send: (
    peer: string,
    encryptedBody: string,
    options?: Pick<SendOptions, "signal">,
  ): Promise<Outcome<ChatMessage>> =>
    request({
      ...options,
      method: "POST",
      url: api`me/direct-chat/${peer}/msg`,
      body: { encryptedBody },
      success: [200, 409],
      read: as(ChatMessage),
    }),

  /** Sends a file as it is. A 429 says that the peer has blocked the user: it isn't sent once more for that. */
  sendFile(peer: string, file: Blob, details: object, options: SendOptions): Promise<Outcome<ChatMessage>> {
    const body = new FormData();
    body.append("content", new Blob([file], { type: "application/octet-stream" }), "file.name");
    body.append("metadata", JSON.stringify(details));
    const url = api`me/direct-chat/${peer}/mmsg`;
    return request({ ...options, method: "POST", url, body, attempts: 1, read: as(ChatMessage) });
  },

  markSeen: (peer: string): Promise<Outcome> =>
    request({ method: "POST", url: api`me/direct-chat/${peer}/seen` }),

  /** Deletes what was said, for the user alone. */
  clearHistory: (peer: string): Promise<Outcome> => remove(api`me/direct-chat/${peer}/history`),

  /** Deletes the conversation for both sides. */
  remove: (peer: string): Promise<Outcome> => remove(api`me/direct-chat/${peer}/dc`),

  /** Deletes a message for both sides, whoever of the two has sent it. */
  removeMessage: (peer: string, creationTimestampUuid: string, sender: string): Promise<Outcome> =>
    remove(api`me/direct-chat/${peer}/msg`, {
      chatId: chatIdOf(session().userName, peer),
      creationTimestampUuid,
      sender,
    }),
};
