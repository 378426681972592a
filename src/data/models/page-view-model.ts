/** One colour filter over a part of an item; without a time it covers the whole. */
export interface FilterMixModel {
  startSecond: number | null;
  endSecond: number | null;
  filterIndex: number;
  filterName: string;
}

/** One picture or video of a post in the making. Files are paths in the app's own file system. */
export interface PageViewModel {
  /** As it was picked or recorded. */
  file: string | null;
  /** With all edits so far. */
  modifiedFile: string | null;
  /** The user's recording beside another post. */
  duetFile: string | null;
  videoThumbnail: string | null;
  modifiedVideoThumbnail: string | null;
  duetThumbnail: string | null;
  isVideo: boolean;
  videoDurationInSec: number | null;
  filtersList: readonly FilterMixModel[];
  /** Filters placed on parts of a video. */
  touchMagicFiltersList: readonly FilterMixModel[];
}
