import type { AnyKind } from "~/data/outbox/kind";

/** All that people send, by the names of its kinds. Their code loads when something was on its way as the app was closed. */
export const sentKinds: Readonly<Record<string, () => Promise<AnyKind>>> = {
  post: async () => (await import("~/features/create/publish/send-post")).newPost,
  story: async () => (await import("~/features/create/publish/send-post")).newStory,
  comment: async () => (await import("~/data/posts/comments")).newComment,
  message: async () => (await import("~/data/chat/sent-messages")).newText,
  chatFile: async () => (await import("~/features/chat/send-media")).newFile,
};
