import { api, server } from "~/core/server-address";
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

/** What a push message carries; every value may be missing. */
export type PushData = Partial<
  Record<"type" | "self" | "pageName" | "profilePicture" | "timestamp" | "body", string>
>;

/** Null where there is nothing to tell: only a message to all needs no page that it comes from. */
export function readPush(data: PushData): DataNotification | null {
  const { pageName, profilePicture } = data;
  const push = DataNotification.fromJson({
    ...data,
    profilePicture: profilePicture ? server.origin + profilePicture : "",
    pageLink: pageName ? api`pages/get_latest_contents/${pageName}` : null,
  });
  return push?.pageName || push?.type === "GLOBAL_MESSAGE" ? push : null;
}
