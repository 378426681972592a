/** What a file is by its first bytes: names and stated types are often wrong or missing. */
export type FileSignature = "picture" | "heic" | "gif" | "video";

const signatures: readonly [RegExp, FileSignature][] = [
  [/^(\xff\xd8\xff|\x89PNG|BM|RIFF....WEBP|....ftypavi[fs])/s, "picture"],
  [/^....ftyp(hei[cmsx]|hev[cmsx]|mif1|msf1)/s, "heic"],
  [/^GIF8/, "gif"],
  // MP4 and QuickTime, Matroska and WebM, AVI, Windows Media, Flash, MPEG, Ogg.
  [
    /^(....(ftyp|moov|mdat|wide|free|skip)|.E\xdf\xa3|RIFF....AVI |0&\xb2u|FLV|...[\xb3\xba]|G.{187}G|OggS)/s,
    "video",
  ],
];

/** Some have a few bytes before it. */
export const isPdf = async (file: Blob): Promise<boolean> =>
  (await file.slice(0, 1024).text()).includes("%PDF-");

export async function readSignature(file: Blob): Promise<FileSignature | null> {
  const bytes = new Uint8Array(await file.slice(0, 189).arrayBuffer());
  const start = String.fromCharCode(...bytes);
  return signatures.find(([pattern]) => pattern.test(start))?.[1] ?? null;
}
