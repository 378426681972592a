/** A picture or video of the phone once it was taken in: upright, and in a form that the browser shows. */
export interface SourceMedia {
  readonly kind: "picture" | "video";
  readonly file: File;
  /** What the screen shows of it: a picture with no more pixels than that takes, or the video itself. */
  readonly shown: Blob;
  readonly width: number;
  readonly height: number;
  /** Of a video. */
  readonly seconds: number | null;
  readonly hasSound: boolean;
  /** It is nowhere else on the phone. */
  readonly isFromCamera?: boolean;
}
