import { statSync } from "node:fs";
import index from "./media/index.json";
import { shippedFiles } from "./shipped-files";
import { inEveryQuality, type MediaFile, type Medium, type Picture } from "./world";

const file = (path: string): MediaFile => ({ path, size: statSync(shippedFiles.get(path)!).size });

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

const shots = new Map<string, Shown>([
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
]);

/** The picture, clip or product whose English name in the index is `name`. */
export function findShot(name: string): Shown {
  const shot = shots.get(name);
  if (!shot) throw new Error(`Nothing in media/index.json shows "${name}".`);
  return shot;
}

export const avatars = new Map(index.avatars.map((avatar) => [avatar.id, file(avatar.file)]));

/** Every other sound has its Persian name. */
export const sounds = index.sounds.map(({ id, name, artist, duration, file: path, cover }, place) => ({
  id,
  name: place % 2 ? name.en : name.fa,
  artist: place % 2 ? artist.en : artist.fa,
  seconds: duration,
  file: file(path),
  cover: single(cover, 300),
}));
