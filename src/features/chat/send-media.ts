import type { SentFile } from "~/data/chat/sent-messages";
import * as sent from "~/data/chat/sent-messages";
import { outbox } from "~/data/outbox/outbox";
import { noEdits } from "~/media/draft-item";
import { makeFiles } from "~/media/make-files";
import { messageLimits } from "~/media/sizes";
import type { SourceMedia } from "~/media/source-media";

/** What a conversation sends of files. One that is ready already stays as it is. */
export const newFile: typeof sent.newFile = {
  ...sent.newFile,
  async prepare(message, onProgress, signal) {
    const source = message.source as SourceMedia | null;
    if (!source) return message;
    const item = { id: message.key, source, edits: noEdits };
    const made = await makeFiles(item, { onProgress, signal }, messageLimits);
    return { ...message, source: null, file: made.at(-1)!.file };
  },
};

/** Peers read a video's length as "0:01:05". */
function clock(seconds: number): string {
  const parts = [seconds / 60, seconds].map((part) => String(Math.floor(part) % 60).padStart(2, "0"));
  return [Math.floor(seconds / 3600), ...parts].join(":");
}

/** Sends a photo or video that was taken in. `name` is that of a picked file; what comes from the camera has none. */
export function sendMedia(peer: string, source: SourceMedia, name = ""): Promise<unknown> {
  const { kind, file, seconds } = source;
  const details: SentFile["details"] =
    kind === "picture"
      ? { contentType: "image", contentMeta: { name } }
      : { contentType: "video", contentMeta: { name, thumbnail: "", time: clock(seconds ?? 0) } };
  return outbox.send(newFile, { key: crypto.randomUUID(), peer, file, details, source });
}
