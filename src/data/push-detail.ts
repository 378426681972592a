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

export const readPushDetail = (data: PushData): DataNotification | null =>
  DataNotification.fromJson(pushDetail(data));
