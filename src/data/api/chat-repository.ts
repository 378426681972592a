import { ApiUrl } from "~/core/api-url";
import { build_secretKey, encrypt } from "../chat-cipher";
import { chatIdOf } from "../chat-id";
import { directChats, newestFirst } from "../direct-chats";
import { as, type Operation, request } from "../http/request";
import { ChatsResponse, type Messages, MessagesResponse } from "../models/chat";
import { StoryMetadata } from "../models/story";
import { session } from "../session";
import { deleteMessageFromDB } from "../store/chat-store";

/** What fails in a chat shows there: no toast for a status, and no sign-out. */
const quietly = <T>(operation: Operation<T>) => request({ ...operation, reportStatus: "never" });

const chats = (url: string) => quietly({ url, read: as(ChatsResponse) });

/** The preview of a conversation whose messages the user has all deleted. */
const deletedMessage = { type: "text", content: "[tavlo.deleted_by_self]()" };

export const chatRepository = {
  getDirectChat: () => chats(`${ApiUrl.getDirectChats()}?pageSize=20`),
  refreshDirectChat: () => chats(ApiUrl.getDirectChats()),
  getLoadMoreDirectChat: chats,

  getMessage: (url: string) => quietly({ url, read: as(MessagesResponse) }),

  updateSeen: (peer: string) =>
    quietly({ method: "post", url: ApiUrl.updateLastSeen(peer), storeCookie: "never", read: () => true }),
  clearHistory: (peer: string) =>
    quietly({ method: "delete", url: ApiUrl.clear_history(peer), read: () => true }),
  deleteDirectChat: (peer: string) =>
    quietly({ method: "delete", url: ApiUrl.delete_direct_chat(peer), read: () => true }),

  /** The story that a message answers. */
  getStory: (storyId: string) =>
    quietly({ url: ApiUrl.getStory(storyId), storeCookie: "never", read: as(StoryMetadata) }),

  /** Deletes a message for both sides, here as well once the server agrees. */
  async deleteMessage(peer: string, { sender, creationTimestampUuid }: Messages): Promise<boolean> {
    const owner = session();
    const chatId = chatIdOf(owner.userName, peer);
    // Encrypted before anything else, so that the stored chats are then read and changed in one step.
    const lastMessage = await encrypt(deletedMessage, await build_secretKey(sender ?? "", chatId));
    if (owner !== session()) return false;
    const lastMessageTimestamp = Date.now();
    const done = await quietly({
      method: "delete",
      url: ApiUrl.deleteChat(peer),
      body: { chatId, creationTimestampUuid, sender },
      storeCookie: "always",
      read: () => true,
    });
    if (!done) return false;

    const [newest] = deleteMessageFromDB(creationTimestampUuid, peer);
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
    return true;
  },
};
