/** A picture or video of the phone once it was taken in: upright, and in a form that the browser shows. */
export interface SourceMedia {
  readonly kind: "picture" | "video";
  readonly file: File;
  readonly width: number;
  readonly height: number;
  /** Of a video. */
  readonly seconds: number | null;
  readonly hasSound: boolean;
}
