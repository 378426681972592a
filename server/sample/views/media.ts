/*
 * Turns stored pictures and clips into the objects that replies embed, each with links under the
 * reader's media address. A list passes through one view per medium, which builds on the view of a
 * plain picture.
 */
import type { Reader } from "../access";
import { type MediaFile, type Medium, type Picture, qualities } from "../world";
import { api, type Link, wrapped } from "./links";

/** The address of a file. The owner makes it one of its own; the size at its end tells the app what it will load. */
export const mediaAddress = (reader: Reader, owner: string, file: MediaFile): string =>
  `${reader.media}/${encodeURIComponent(owner)}/${file.path}/${file.size}`;

/**
 * The links keep the order of the qualities, so the original comes first and "high" second.
 */
const pictureLinks = (reader: Reader, owner: string, picture: Picture): Link[] =>
  qualities.map((rel) => ({ rel, href: mediaAddress(reader, owner, picture.files[rel]) }));

export const pictureView = (reader: Reader, owner: string, picture: Picture) => ({
  size: picture.files.original.size,
  displayWidth: picture.width,
  displayHeight: picture.height,
  links: pictureLinks(reader, owner, picture),
});

function mediumView(reader: Reader, owner: string, medium: Medium) {
  const view = pictureView(reader, owner, medium);
  // Neither a clip nor a picture without a subject gets this link.
  const similar =
    medium.still || !medium.subject ? [] : [api("similarImages", "images/similar/", medium.subject)];
  // The links written last replace those of the spread view, with the extra one at the end.
  return {
    ...view,
    contentType: medium.still ? "VIDEO" : "PICTURE",
    thumbnail: pictureView(reader, owner, medium.still ?? medium),
    links: [...view.links, ...similar],
  };
}

export const mediaView = (reader: Reader, owner: string, media: Medium[]) =>
  wrapped(media.map((medium) => mediumView(reader, owner, medium)));
