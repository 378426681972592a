import { enumeration, type Infer, list, record, text } from "../record";
import { links } from "./links";

export const NotificationDataType = enumeration({
  LIKE: "LIKE",
  FOLLOW: "FOLLOW",
  MENTION_COMMENT: "MENTION_COMMENT",
  MENTION_POST: "MENTION_POST",
  COMMENT: "COMMENT",
  GLOBAL_MESSAGE: "GLOBAL_MESSAGE",
});
export type NotificationDataType = Infer<typeof NotificationDataType>;

/** What happened to the user, as a push message and the activity list tell it. */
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

export const ContentActivityResponse = record({
  activities: list(DataNotification, { wrapped: true }),
  links,
});
export type ContentActivityResponse = Infer<typeof ContentActivityResponse>;
