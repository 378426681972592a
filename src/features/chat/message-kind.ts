import type { Body } from "~/data/chat/read-body";

export type MessageKind = "text" | "photo" | "video" | "voice" | "pdf" | "unknown";

/** By the type that peers give a message. */
const kinds: Readonly<Record<string, MessageKind>> = {
  text: "text",
  replyStory: "text",
  "image/jpeg": "photo",
  "image/jpg": "photo",
  "image/png": "photo",
  "video/mp4": "video",
  "video/quicktime": "video",
  "audio/mp4": "video",
  "application/pdf": "pdf",
};

/** What a message is for its reader. A voice may come as a video without pictures. */
export function kindOf({ type, details }: Pick<Body, "type" | "details">): MessageKind {
  const kind = kinds[type] ?? "unknown";
  return kind === "video" && details?.contentType === "voice" ? "voice" : kind;
}
