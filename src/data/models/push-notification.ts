import { enumeration, type Infer, record, text } from "../record";

/** What a push message or an entry of the activity list is about. */
export const NotificationDataType = enumeration({
  LIKE: "LIKE",
  FOLLOW: "FOLLOW",
  MENTION_COMMENT: "MENTION_COMMENT",
  MENTION_POST: "MENTION_POST",
  COMMENT: "COMMENT",
  GLOBAL_MESSAGE: "GLOBAL_MESSAGE",
});
export type NotificationDataType = Infer<typeof NotificationDataType>;

export const DataNotification = record({
  self: text,
  type: NotificationDataType,
  pageName: text,
  profilePicture: text,
  timestamp: text,
  body: text,
  pageLink: text,
});
export type DataNotification = Infer<typeof DataNotification>;
