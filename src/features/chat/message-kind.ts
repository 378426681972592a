import type { Message } from "~/data/chat/message";

export type MessageKind = "text" | "image" | "video" | "voice" | "pdf";

/** By the type that peers give a message. */
const kinds = new Map<string, MessageKind>([
  ["text", "text"],
  ["replyStory", "text"],
  ["image/jpeg", "image"],
  ["image/jpg", "image"],
  ["image/png", "image"],
  ["video/mp4", "video"],
  ["video/quicktime", "video"],
  ["audio/mp4", "video"],
  ["application/pdf", "pdf"],
]);

/** What a message is for its reader. Null where this version of the app doesn't know its kind. */
export function kindOf({ type, details, file }: Pick<Message, "type" | "details"> & Partial<Message>) {
  // What isn't sent yet may still change its type.
  const kind = file ? (details!.contentType as MessageKind) : kinds.get(type);
  return kind === "video" && details?.contentType === "voice" ? "voice" : (kind ?? null);
}
