import type { FileDetails } from "~/data/chat/sent-messages";
import * as sent from "~/data/chat/sent-messages";
import { noEdits } from "~/media/draft-item";
import { makeFiles } from "~/media/make-files";
import { messageLimits } from "~/media/sizes";
import { cutSound } from "~/media/sounds";
import type { SourceMedia } from "~/media/source-media";
import { videoTime, voiceTime } from "./message-length";

/** What a file is made of: a photo or video that was taken in, or a recorded voice of so many seconds. */
type Source = SourceMedia | { readonly kind: "voice"; readonly seconds: number };

/** What a conversation sends of files. One that is ready already stays as it is. */
export const newFile: typeof sent.newFile = {
  ...sent.newFile,
  async prepare(message, onProgress, signal) {
    const source = message.source as Source | null;
    if (!source) return message;
    if (source.kind === "voice") {
      const file = await cutSound(message.file, [0, source.seconds], { onProgress, signal });
      return { ...message, source: null, file };
    }
    const item = { id: message.key, source, edits: noEdits };
    const made = await makeFiles(item, { onProgress, signal }, messageLimits);
    return { ...message, source: null, file: made.at(-1)!.file };
  },
};

/** Sends a photo or video that was taken in. */
export function sendMedia(peer: string, source: SourceMedia): Promise<unknown> {
  const { kind, shown, seconds } = source;
  const details: FileDetails =
    kind === "picture"
      ? { contentType: "image", contentMeta: {} }
      : { contentType: "video", contentMeta: { thumbnail: "", time: videoTime(seconds ?? 0) } };
  // Until it is ready, the conversation shows no more of a large photo than a screen does.
  const file = shown instanceof File ? shown : new File([shown], "", { type: shown.type });
  return sent.sendFile(newFile, peer, file, details, source);
}

/** Sends what somebody has said. */
export function sendVoice(peer: string, sound: Blob, seconds: number): Promise<unknown> {
  const file = new File([sound], "voice", { type: sound.type });
  const contentMeta = { thumbnail: "", time: voiceTime(seconds) };
  const details = { contentType: "voice", contentMeta } as const;
  return sent.sendFile(newFile, peer, file, details, { kind: "voice", seconds } satisfies Source);
}
