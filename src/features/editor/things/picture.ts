import { nextIn } from "~/core/next-in";
import { pictureShapes } from "../canvas/picture-shapes";
import { type PlacedPicture, picturePainting } from "../canvas/placed-picture";
import type { ThingKind } from "./thing";

export interface StickerPicture extends PlacedPicture {
  readonly name: string;
  /** A picture of the user's; taps cut it to shapes. */
  readonly isOwn: boolean;
}

/** A sticker, or a picture of the user's own. */
export const picture: ThingKind<StickerPicture> = {
  nameOf: ({ name }) => name,
  paintingOf: picturePainting,
  restyled: (content) =>
    content.isOwn ? { ...content, shape: nextIn(pictureShapes, content.shape) } : content,
};
