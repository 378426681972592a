import type { Layer, Part, Sound, Span } from "./composition";
import type { SourceMedia } from "./source-media";

/** A colour filter over the item, or over some of its seconds. */
export interface AppliedFilter {
  readonly name: string;
  /** A picture that lies over the item, and may be animated. */
  readonly file: Blob;
  /** How long an animated one runs before it begins anew. */
  readonly seconds: number;
  /** Without them, always. */
  readonly shownIn: Span | null;
}

/** Something that a tool has put on the item: a text, a sticker, a drawing. */
export interface Overlay {
  /** The tool that made it, and edits it again. */
  readonly tool: string;
  /** Transparent around it, and as large as the item before it is cropped, or as its stage. */
  readonly picture: Blob;
  /** It lies on a video's cover, and not on the video. */
  readonly isOnCover?: boolean;
  /** What the tool needs to go on where it was left. */
  readonly state: unknown;
}

/** A sound that plays along. */
export interface AddedSound {
  readonly title: string;
  readonly file: Blob;
  /** The part of it that plays. */
  readonly part: Span;
  /** It played while the video was recorded: both are trimmed together. Others begin with what is left of the video. */
  readonly isRecordedTo?: boolean;
}

/**
 * What the user has done to an item. The file itself never changes, so each step can be taken back. All seconds are
 * those of the file, also after a trim: `kept-seconds.ts` tells what is left of them.
 */
export interface Edits {
  readonly crop: Part | null;
  /** The seconds of a video that stay. */
  readonly part: Span | null;
  readonly filters: readonly AppliedFilter[];
  /** From back to front. */
  readonly overlays: readonly Overlay[];
  readonly sound: AddedSound | null;
  /** The still of a video: one of its seconds, or a picture of the user's. */
  readonly cover: number | Blob;
}

/** The frame that an item lies in, where that isn't its own: a story's, or a duet's. */
export interface Stage {
  readonly width: number;
  readonly height: number;
  /** Where the item lies, and how far it is turned around its middle. What is put on it may lie anywhere in the frame. */
  readonly box: Part;
  readonly angle?: number;
  /** From back to front: the item blurred, or the other video of a duet. */
  readonly under: readonly Layer[];
  readonly sounds: readonly Sound[];
  /** How loud the item itself is beside them; 1 without it. */
  readonly volume?: number;
}

/** One picture or video in the making. A changed item is a new one with the same id. */
export interface DraftItem {
  readonly id: string;
  readonly source: SourceMedia;
  readonly edits: Edits;
  /** Without one its frame is its own crop. */
  readonly stage?: Stage;
}

export const noEdits: Edits = { crop: null, part: null, filters: [], overlays: [], sound: null, cover: 0 };

/** Whether its pictures and its sound are still those of its file. What is done to a cover leaves them alone. */
export const isAsTaken = ({ edits, stage }: DraftItem): boolean =>
  !(stage || edits.crop || edits.part || edits.sound) &&
  edits.filters.length === 0 &&
  edits.overlays.every(({ isOnCover }) => isOnCover);

/** The item after some of its edits have changed. */
export const withEdits = (item: DraftItem, changed: Partial<Edits>): DraftItem => ({
  ...item,
  edits: { ...item.edits, ...changed },
});
