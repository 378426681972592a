/*
 * Builds the records of the shipped pictures, clips, products and sounds from the media index,
 * once, when the module loads. Each file's size is read from disk at that moment, so a file that
 * the index names but that isn't there stops the import, not a later request. After that
 * `findShot` only looks things up in memory.
 */
import { statSync } from "node:fs";
import index from "./media/index.json";
import { shippedFiles } from "./shipped-files";
import { inEveryQuality, type MediaFile, type Medium, type Picture } from "./world";

type Shown = Omit<Medium, "subject">;
type Size = Pick<Picture, "width" | "height">;

export const shippedFile = (path: string): MediaFile => ({
  path,
  size: statSync(shippedFiles.get(path)!).size,
});

function picture(name: string, size: Size): Picture {
  const high = shippedFile(`${name}-high.webp`);
  const [medium, low] = [shippedFile(`${name}-medium.webp`), shippedFile(`${name}-low.webp`)];
  // The original is the very record of the high quality, so no fourth file is needed.
  return { ...size, files: { original: high, high, medium, low } };
}

/** Clips have no medium quality: the low one serves for it. */
function clip(name: string, size: Size): Shown {
  const [high, low] = [shippedFile(`${name}-high.mp4`), shippedFile(`${name}-low.mp4`)];
  return { ...size, files: { original: high, high, medium: low, low }, still: picture(name, size) };
}

const square = (path: string, side: number): Picture => ({
  width: side,
  height: side,
  files: inEveryQuality(shippedFile(path)),
});

/**
 * Later entries win: where two share the same `shows`, a clip replaces a picture, and a product
 * replaces both.
 */
const shots = new Map<string, Shown>([
  ...index.pictures.map(({ id, shows, ...size }): [string, Shown] => [
    shows,
    { ...picture(`pictures/${id}`, size), still: null },
  ]),
  ...index.clips.map(({ id, shows, ...size }): [string, Shown] => [shows, clip(`clips/${id}`, size)]),
  ...index.products.map(({ id, shows }): [string, Shown] => [
    shows,
    { ...square(`products/${id}.webp`, 600), still: null },
  ]),
]);

/** The picture, clip or product that media/index.json names so. */
export function findShot(shows: string): Shown {
  const shot = shots.get(shows);
  if (!shot) throw new Error(`Nothing in media/index.json shows "${shows}".`);
  return shot;
}

export const sounds = index.sounds.map(({ id, ...sound }) => ({
  ...sound,
  id,
  file: shippedFile(`sounds/${id}.m4a`),
  cover: square(`sounds/${id}.webp`, 300),
}));
