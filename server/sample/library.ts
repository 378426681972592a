import { readdirSync, statSync } from "node:fs";
import { type MediaFile, type Medium, type Picture, qualities } from "./world";

/** A picture or clip that posts may show. */
export interface Shot extends Medium {
  subject: string;
}

const folder = "server/sample/stand-in";
const files = new Set(readdirSync(folder));
const file = (path: string): MediaFile => ({ path, size: statSync(`${folder}/${path}`).size });
const inEveryQuality = (path: string) =>
  Object.fromEntries(qualities.map((quality) => [quality, file(path)])) as Picture["files"];
const picture = (path: string): Picture => ({ width: 540, height: 960, files: inEveryQuality(path) });

/** The files that came with the sample network. */
export const library = {
  shots: [...files]
    .filter((path) => /^p|mp4$/.test(path))
    .map(
      (path): Shot => ({
        ...picture(path),
        still: path.endsWith("mp4") ? picture(path.replace("mp4", "jpg")) : null,
        subject: "colours",
      }),
    ),
  avatars: [...files].filter((path) => path.startsWith("p")).map(file),
  sounds: ["s1.m4a", "s2.m4a", "s3.m4a"].map((path, index) => ({
    id: `sound-${index + 1}`,
    name: ["Low tide", "باران", "Third floor"][index]!,
    artist: ["samir_oud", "kaveh.setar", "tomas_keys"][index]!,
    seconds: 8,
    file: file(path),
    cover: picture(`p${index + 1}.jpg`),
  })),
  products: Object.fromEntries(
    ["bowl", "rug", "teaset", "ring", "lamp", "backpack", "shoes", "headphones"].map((subject, index) => [
      subject,
      [picture(`p${index + 1}.jpg`)],
    ]),
  ) as Record<string, Picture[]>,
};
