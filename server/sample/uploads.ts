import { refuse } from "./access";
import { inEveryQuality, type MediaFile, type Medium } from "./world";

/** The files of all networks by their paths, which nobody can guess. */
const kept = new Map<string, Uint8Array<ArrayBuffer>>();
/** In bytes. */
const mostKept = 500e6;
let keptSize = 0;

export const uploadedFile = (path: string): Uint8Array | undefined => kept.get(path);

/** The oldest files make room. */
function remember(path: string, bytes: Uint8Array<ArrayBuffer>): void {
  kept.set(path, bytes);
  keptSize += bytes.length;
  for (const [oldest, { length }] of kept) {
    if (keptSize <= mostKept) return;
    kept.delete(oldest);
    keptSize -= length;
  }
}

/** What a file is, by its first bytes: uploads name no type. */
function typeOf(bytes: Uint8Array): string | null {
  const text = Buffer.from(bytes.subarray(0, 16)).toString("latin1");
  if (text.startsWith("\xff\xd8\xff")) return "image/jpeg";
  if (text.startsWith("\x89PNG")) return "image/png";
  if (text.startsWith("GIF8")) return "image/gif";
  if (text.startsWith("RIFF") && text.slice(8, 12) === "WEBP") return "image/webp";
  if (text.slice(4, 10) === "ftypqt") return "video/quicktime";
  if (text.slice(4, 8) === "ftyp") return "video/mp4";
  if (text.startsWith("\x1a\x45\xdf\xa3")) return "video/webm";
  if (text.startsWith("%PDF")) return "application/pdf";
  return null;
}

/** Keeps an uploaded file, which the media port serves from then on. */
export async function keep(file: File): Promise<MediaFile & { type: string }> {
  const bytes = new Uint8Array(await file.arrayBuffer());
  const type = typeOf(bytes) ?? refuse(400, "This kind of file can't be shown.");
  const path = `${crypto.randomUUID()}.${type.split("/")[1]}`;
  remember(path, bytes);
  return { path, size: bytes.length, type };
}

/** The media of a new post or story. A clip comes as two files, its still first. */
export async function uploadedMedia(form: FormData): Promise<Medium[]> {
  const files = form.getAll("contents").filter((entry) => entry instanceof File);
  if (files.length === 0) refuse(400, "There is nothing to show.");
  if (files.some(({ size }) => size > 31e6)) refuse(400, "A file is too large.");
  const sizes = readSizes(String(form.get("filterArguments") ?? ""));
  if (sizes.length !== files.length) refuse(400, "Each file needs its size.");

  const media: Medium[] = [];
  for (const [index, file] of files.entries()) {
    const { type, ...kept } = await keep(file);
    const medium = { ...sizes[index]!, files: inEveryQuality(kept), still: null, subject: null };
    const isClip = type.startsWith("video/");
    if (!isClip && !type.startsWith("image/")) refuse(400, "A post shows pictures and clips.");
    if (!isClip) media.push(medium);
    else media.push({ ...medium, still: media.pop() ?? refuse(400, "A clip needs its still.") });
  }
  return media;
}

function readSizes(text: string): { width: number; height: number }[] {
  try {
    return JSON.parse(text).map(({ ratio }: { ratio: { width: number; height: number } }) => {
      const [width, height] = [Math.round(ratio.width), Math.round(ratio.height)];
      return width > 0 && height > 0 ? { width, height } : refuse(400, "A size is missing.");
    });
  } catch {
    return refuse(400, "The sizes can't be read.");
  }
}
