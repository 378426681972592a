/** A part of something, in fractions of its width and height. */
export interface Part {
  readonly x: number;
  readonly y: number;
  readonly width: number;
  readonly height: number;
}

/** Seconds from and to. */
export type Span = readonly [from: number, to: number];

/** One video, picture or animated picture with its place in the frame and in time. */
export interface Layer {
  readonly file: Blob;
  readonly kind: "video" | "picture" | "gif";
  /** Where it lies, in fractions of the frame. Without it, the whole frame. */
  readonly box?: Part;
  readonly fit?: "cover" | "contain" | "fill";
  /** Done in this order: mirrored, cropped, fitted. */
  readonly isMirrored?: boolean;
  readonly crop?: Part;
  /** Turns it with its box around their middle, in radians. */
  readonly angle?: number;
  /** The second of the file with which it begins. */
  readonly from?: number;
  /** The seconds of the composition in which it shows. Without them, always. */
  readonly shownIn?: Span;
}

export interface Sound {
  readonly file: Blob;
  /** 1 is as loud as it was recorded. */
  readonly volume?: number;
  readonly from?: number;
  readonly heardIn?: Span;
}

/** A picture or video as it is to come out. Without a length it is a picture. */
export interface Composition {
  readonly width: number;
  readonly height: number;
  readonly seconds: number | null;
  /** From back to front. */
  readonly layers: readonly Layer[];
  readonly sounds: readonly Sound[];
  /** For the user's own phone: as good as what it is made of, however large that is. */
  readonly isFull?: boolean;
}
