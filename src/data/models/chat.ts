import { enumeration, type Infer, integer, list, local, record, text } from "../record";
import { links } from "./links";
import { Page } from "./page";

export const ContentTypeChat = enumeration(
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
export type ContentTypeChat = Infer<typeof ContentTypeChat>;

/** Details of a message's media, or of the story that it answers. Numbers travel as text here. */
export const ContentMetadataChat = record(
  { name: text, time: text, height: text, width: text, thumbnail: text, storyId: text },
  13,
);
export type ContentMetadataChat = Infer<typeof ContentMetadataChat>;

/** What a message carries besides its body. */
export const ChatMetaData = record(
  { contentType: ContentTypeChat, metadata: ContentMetadataChat.as("contentMeta") },
  7,
);
export type ChatMetaData = Infer<typeof ChatMetaData>;

/** One chat message; its body stays encrypted, in the store too. */
export const Messages = record(
  {
    creationTimestamp: integer,
    creationTimestampUuid: text,
    encryptedBody: text,
    /** A user name. */
    sender: text,
    type: text,
    metadata: ChatMetaData,
  },
  2,
);
export type Messages = Infer<typeof Messages>;

/** One conversation of the chat list. */
export const MessageResponseContent = record(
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
    metaData: ChatMetaData,
  },
  3,
);
export type MessageResponseContent = Infer<typeof MessageResponseContent>;

const ChatResponseContent = record({ messages: list(MessageResponseContent).as("content"), links });

/** A page of the chat list. */
export const ChatsResponse = record({ messages: ChatResponseContent, links });
export type ChatsResponse = Infer<typeof ChatsResponse>;

/** A page of one conversation. */
export const MessagesResponse = record({
  messages: list(Messages),
  contentUrl: text,
  links,
  directChat: MessageResponseContent,
});
export type MessagesResponse = Infer<typeof MessagesResponse>;
