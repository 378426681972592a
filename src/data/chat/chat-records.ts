import { links } from "../links";
import { Page } from "../people/page";
import { enumeration, type Infer, integer, list, local, record, text } from "../record";

const MessageContentType = enumeration(
  {
    video: "video",
    voice: "voice",
    image: "image",
    pdf: "pdf",
    unknown: "unknow",
    replyStory: "replyStory",
  },
  8,
);

/** Details of a message's media, or of the story that it answers. Numbers travel as text here. */
const MessageMedia = record(
  { name: text, time: text, height: text, width: text, thumbnail: text, storyId: text },
  13,
);

/** What a message carries besides its body. */
export const MessageDetails = record(
  { contentType: MessageContentType, metadata: MessageMedia.as("contentMeta") },
  7,
);
export type MessageDetails = Infer<typeof MessageDetails>;

/** One chat message; its body stays encrypted, in the store too. */
export const ChatMessage = record(
  {
    creationTimestamp: integer,
    creationTimestampUuid: text,
    encryptedBody: text,
    /** A user name. */
    sender: text,
    type: text,
    metadata: MessageDetails,
  },
  2,
);
export type ChatMessage = Infer<typeof ChatMessage>;

/** One conversation of the chat list. */
export const Conversation = record(
  {
    peer: Page,
    /** Up to when the peer has seen the user's messages. */
    lastSeenTimestamp: integer,
    lastMessageTimestamp: integer,
    unreadCount: integer,
    lastMessageBy: text,
    lastMessage: text,
    /** The two user names, joined by ",". */
    chatId: text,
    chatType: integer,
    messageType: text,
    links,
    /** Holds the place of a stored number that nothing fills. */
    spareList: local(null),
    metaData: MessageDetails,
  },
  3,
);
export type Conversation = Infer<typeof Conversation>;

const ChatResponseContent = record({ messages: list(Conversation).as("content"), links });

/** A page of the chat list. */
export const ChatsResponse = record({ messages: ChatResponseContent, links });
export type ChatsResponse = Infer<typeof ChatsResponse>;

/** A page of one conversation. */
export const MessagesResponse = record({
  messages: list(ChatMessage),
  contentUrl: text,
  links,
  directChat: Conversation,
});
export type MessagesResponse = Infer<typeof MessagesResponse>;
