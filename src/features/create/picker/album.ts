import { whyMissing } from "~/core/missing-code";
import { Notifier } from "~/core/notifier";
import { failureText } from "~/core/toast";
import type { SourceMedia } from "~/media/source-media";
import { takeIn } from "~/media/take-in";
import { text } from "../texts";

/** A file on its way into the album; `progress` from 0 to 1. */
export interface ArrivingFile {
  readonly file: File;
  readonly progress: number;
}

/** Browsers don't show the phone's albums: what was picked and taken since the start is the album. Newest first. */
export const album = {
  media: new Notifier<readonly SourceMedia[]>([]),
  arriving: new Notifier<readonly ArrivingFile[]>([]),
};

/** Puts what a draft is made of on top. It may be there already, from before the draft was kept. */
export function showInAlbum(media: readonly SourceMedia[]): void {
  const nameOf = ({ file }: SourceMedia) => `${file.name} ${file.size} ${file.lastModified}`;
  const names = new Set(media.map(nameOf));
  const others = album.media.value.filter((one) => !names.has(nameOf(one)));
  album.media.set([...new Set(media.toReversed()), ...others]);
}

/** Why a file can't be part of a post. */
export class Refusal extends Error {}

const isMovingPicture = ({ name, type }: File) => type === "image/gif" || /\.gif$/i.test(name);
const isMatroska = ({ name, type }: File) => type === "video/x-matroska" || /\.mkv$/i.test(name);

async function read(file: File, signal: AbortSignal): Promise<SourceMedia> {
  if (isMovingPicture(file)) throw new Refusal(text("GIFs can’t be posted."));
  if (isMatroska(file)) throw new Refusal(text("MKV videos can’t be posted."));
  const taken = await takeIn(file, {
    signal,
    onProgress: (progress) =>
      album.arriving.set(album.arriving.value.map((one) => (one.file === file ? { file, progress } : one))),
  });
  if (taken.ok) return taken.media;
  if (taken.reason === "tooLarge") {
    throw new Refusal(text("This video is too large. Choose one in Full HD or smaller."));
  }
  if (taken.reason === "offline") throw new Refusal(failureText(await whyMissing()));
  throw new Refusal(text("This file can’t be read."));
}

/** Takes files into the album, one after the other. Each is told as it comes; those that can't be used don't stop others. */
export async function takeIntoAlbum(
  files: readonly File[],
  onTaken: (media: SourceMedia) => Promise<void> | void,
  { signal = new AbortController().signal, isFromCamera = false } = {},
): Promise<readonly { file: File; reason: string }[]> {
  const refused: { file: File; reason: string }[] = [];
  album.arriving.set([...album.arriving.value, ...files.map((file) => ({ file, progress: 0 }))]);
  const leave = (...left: readonly File[]) =>
    album.arriving.set(album.arriving.value.filter(({ file }) => !left.includes(file)));
  for (const file of files) {
    if (signal.aborted) break;
    try {
      const media = { ...(await read(file, signal)), isFromCamera };
      leave(file);
      album.media.set([media, ...album.media.value]);
      await onTaken(media);
    } catch (error) {
      if (!(error instanceof Refusal)) reportError(error);
      else if (!signal.aborted) refused.push({ file, reason: error.message });
    }
    leave(file);
  }
  leave(...files);
  return refused;
}
