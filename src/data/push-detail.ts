import { ApiUrl } from "~/core/api-url";
import { DataNotification } from "./models/push-notification";

/** What a push message carries; every value may be missing. */
export type PushData = Partial<
  Record<"type" | "self" | "pageName" | "profilePicture" | "timestamp" | "body", string>
>;

/** What the app keeps of a push message. */
export const pushDetail = (data: PushData) => ({
  type: data.type ?? null,
  self: data.self ?? null,
  pageName: data.pageName ?? null,
  profilePicture: data.profilePicture ? ApiUrl.base + data.profilePicture : "",
  timestamp: data.timestamp ?? null,
  body: data.body ?? null,
  pageLink: data.pageName ? ApiUrl.profile(data.pageName) : null,
});

/** Null where there is nothing to tell: only a message to all needs no page that it comes from. */
export function readPushDetail(data: PushData): DataNotification | null {
  const push = DataNotification.fromJson(pushDetail(data));
  return push?.pageName || push?.type === "GLOBAL_MESSAGE" ? push : null;
}
