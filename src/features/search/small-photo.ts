import { compose } from "~/media/compose";
import { evenUp, type Size } from "~/media/sizes";
import type { SourceMedia } from "~/media/source-media";

const [narrowest, widest] = [480, 1080];

/** How large a photo is sent to search by it. */
export function searchedSize({ width, height }: Size): Size {
  const scale = Math.min(Math.max(width, narrowest), widest) / width;
  return { width: evenUp(width * scale), height: evenUp(height * scale) };
}

/** The photo in a size that suffices, without what it tells of the place and the phone. Rejects where that can't be made. */
export const smallPhoto = ({ file, ...size }: SourceMedia): Promise<File> =>
  compose({
    ...searchedSize(size),
    seconds: null,
    layers: [{ file, kind: "picture" }],
    sounds: [],
  });
