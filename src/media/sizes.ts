import type { DraftItem } from "./draft-item";
import { whole } from "./parts";

export interface Size {
  readonly width: number;
  readonly height: number;
}

/** Videos have no odd sides. */
export const evenUp = (length: number) => Math.trunc(length) + (Math.trunc(length) % 2);
/** For a part that mustn't reach beyond its picture. */
export const evenDown = (length: number) => 2 * Math.floor(length / 2);

/** Pixels along either side of a video. */
export const largestVideo = 2000;
const widest = { picture: 1080, video: 720 };

/** What a file that is sent somewhere may be. */
export interface FileLimits {
  /** A video within these isn't coded anew. */
  readonly bytes: number;
  readonly bitRate: number;
  /** Also not where only the file's mark puts it upright, as with what a phone films. */
  readonly mayBeTurned: boolean;
  /** What is no wider than this is made so wide. */
  readonly narrowest: number;
  /** A video comes with a picture of its own. */
  readonly hasCover: boolean;
}
export const postLimits: FileLimits = {
  bytes: 30 * 2 ** 20,
  bitRate: 3_500_000,
  mayBeTurned: false,
  narrowest: 400,
  hasCover: true,
};
export const messageLimits: FileLimits = {
  bytes: 25 * 2 ** 20,
  bitRate: Number.POSITIVE_INFINITY,
  mayBeTurned: true,
  narrowest: 0,
  hasCover: false,
};

/** How large the frame of an item is: its stage, or itself without what was cropped away. */
export function ownSize({ source, edits, stage }: DraftItem): Size {
  if (stage) return { width: evenUp(stage.width), height: evenUp(stage.height) };
  const { width, height } = edits.crop ?? whole;
  return { width: evenUp(source.width * width), height: evenUp(source.height * height) };
}

/** How large a picture or video of this size is sent. */
export function sentSize(
  { width, height }: Size,
  kind: "picture" | "video",
  { narrowest } = postLimits,
): Size {
  let scale = Math.min(Math.max(width, narrowest), widest[kind]) / width;
  // A narrow strip of a video would grow beyond what players take.
  if (kind === "video") scale = Math.min(scale, largestVideo / height);
  return { width: evenUp(width * scale), height: evenUp(height * scale) };
}
