import { type Infer, integer, list, real, record, text } from "../record";
import { links } from "./links";
import { Content, Tag } from "./post";
import { ContentMetadataResource } from "./post-lists";

/** The files of a sound: the sound itself comes first, its cover second, each under `original`. */
export const MusicStaticResourceContent = record({ content: list(Content), links });
export type MusicStaticResourceContent = Infer<typeof MusicStaticResourceContent>;

export const MusicStaticResource = record(
  {
    musicId: text,
    musicPostsCount: integer,
    musicSubscribersCount: integer,
    musicName: text,
    artistName: text,
    tags: list(Tag),
    content: MusicStaticResourceContent.as("contents"),
    links,
  },
  undefined,
  { originalLink: text },
);
export type MusicStaticResource = Infer<typeof MusicStaticResource>;

/** A sound's own page: its statistics and the posts that use it. */
export const MusicResponse = record({
  musicStatisticsResource: MusicStaticResource,
  contentMetadataResources: ContentMetadataResource,
  links,
});
export type MusicResponse = Infer<typeof MusicResponse>;

/** One sound of the trending or the newest list. */
export const MusicResponseContent = record(
  {
    musicId: text,
    musicName: text,
    artistName: text,
    duration: real,
    contents: MusicStaticResourceContent,
    contentMetadataResources: ContentMetadataResource,
  },
  undefined,
  { links, originalLink: text },
);
export type MusicResponseContent = Infer<typeof MusicResponseContent>;

const TrendingMusicsItemResponseResources = record(
  { content: list(MusicResponseContent, { onBadElement: "fail" }) },
  undefined,
  { links },
);

export const MusicTrendingResponse = record(
  { trendingMusicsItemResponseResources: TrendingMusicsItemResponseResources.required(), links },
  undefined,
  { count: integer },
);
export type MusicTrendingResponse = Infer<typeof MusicTrendingResponse>;

export const NewestMusicResponse = record(
  { newestMusicsItemResponseResources: TrendingMusicsItemResponseResources, links },
  undefined,
  { count: integer },
);
export type NewestMusicResponse = Infer<typeof NewestMusicResponse>;

export const SaveMusicContent = record(
  {
    musicId: text,
    musicName: text,
    artistName: text,
    duration: real,
    contents: MusicStaticResourceContent,
    savedTimestampUuid: text,
  },
  undefined,
  { links },
);
export type SaveMusicContent = Infer<typeof SaveMusicContent>;

const SavedMusicMetadataResources = record({ content: list(SaveMusicContent) }, undefined, { links });

export const SaveMusicResponse = record({
  savedMusicMetadataResources: SavedMusicMetadataResources,
  links,
});
export type SaveMusicResponse = Infer<typeof SaveMusicResponse>;
