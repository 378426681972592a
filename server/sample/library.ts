import { readFileSync, statSync } from "node:fs";
import { extname } from "node:path";
import { shippedFiles } from "./shipped-files";
import { inEveryQuality, type MediaFile, type Medium, type Picture } from "./world";

const index: typeof import("./stand-in/index.json") = JSON.parse(
  readFileSync(shippedFiles.get("index.json")!, "utf8"),
);

/** What isn't drawn yet has a plain file in its place. */
function file(drawn: string): MediaFile {
  const number = (Number(/\d+/.exec(drawn)) % 12) + 1;
  const plain = { ".mp4": "c1.mp4", ".m4a": "s1.m4a" }[extname(drawn)] ?? `p${number}.jpg`;
  const path = shippedFiles.has(drawn) ? drawn : plain;
  return { path, size: statSync(shippedFiles.get(path)!).size };
}

/** Clips have no medium quality: the low one serves for it. */
function inQualities({
  high,
  medium,
  low,
}: {
  high: string;
  medium?: string;
  low: string;
}): Picture["files"] {
  const [best, least] = [file(high), file(low)];
  return { original: best, high: best, medium: medium ? file(medium) : least, low: least };
}

const single = (path: string, side: number): Picture => ({
  width: side,
  height: side,
  files: inEveryQuality(file(path)),
});

type Shown = Omit<Medium, "subject">;

/** The files that came with the sample network: pictures, clips and products by the English name of what they show. */
export const library = {
  shots: new Map<string, Shown>([
    ...index.pictures.map(({ subject, width, height, files }): [string, Shown] => [
      subject.en,
      { width, height, files: inQualities(files), still: null },
    ]),
    ...index.clips.map(({ subject, width, height, files, still }): [string, Shown] => [
      subject.en,
      { width, height, files: inQualities(files), still: { width, height, files: inQualities(still) } },
    ]),
    ...index.products.map(({ subject, file }): [string, Shown] => [
      subject.en,
      { ...single(file, 600), still: null },
    ]),
  ]),
  avatars: new Map(index.avatars.map((avatar) => [avatar.id, file(avatar.file)])),
  /** Every other sound has its Persian name. */
  sounds: index.sounds.map(({ id, name, artist, duration, file: path, cover }, place) => ({
    id,
    name: place % 2 ? name.en : name.fa,
    artist: place % 2 ? artist.en : artist.fa,
    seconds: duration,
    file: file(path),
    cover: single(cover, 300),
  })),
};
