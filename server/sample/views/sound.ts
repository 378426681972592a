/*
 * Describes a sound in three forms: alone, with posts, and with its statistics. All of them share
 * the names, files and links, and the callers supply the posts or their number.
 */
import type { Reader } from "../access";
import type { Post, Sound } from "../world";
import { firstPage, type Link, wrapped } from "./links";
import { mediaAddress, pictureView } from "./media";
import { postsView } from "./post";

const soundLinks = (reader: Reader, sound: Sound): Link[] => [
  firstPage("recent", "musics/get_latest_contents/", sound.id),
  firstPage("hottestLastWeek", "musics/get_hottest_contents/week/", sound.id),
  { rel: "musicThumbnail", href: mediaAddress(reader, "sounds", sound.cover.files.medium) },
];

/** A sound's file comes first, its cover second; the app takes the second link of each. */
function soundFiles(reader: Reader, sound: Sound) {
  // One file serves both links, so the second link that the app takes exists and leads to the same
  // sound.
  const href = mediaAddress(reader, "sounds", sound.file);
  return wrapped([
    {
      contentType: "AUDIO",
      size: sound.file.size,
      links: ["high", "original"].map((rel) => ({ rel, href })),
    },
    { contentType: "PICTURE", ...pictureView(reader, "sounds", sound.cover) },
  ]);
}

/**
 * Holds no duration, so that the statistics can share it and still leave that out.
 */
const namedSound = (reader: Reader, sound: Sound) => ({
  musicId: sound.id,
  musicName: sound.name,
  artistName: sound.artist,
  contents: soundFiles(reader, sound),
  links: soundLinks(reader, sound),
});

/**
 * The duration is added here, and the form with posts inherits it.
 */
export const soundView = (reader: Reader, sound: Sound) => ({
  ...namedSound(reader, sound),
  duration: sound.seconds,
});

/**
 * The posts keep the order in which they are given.
 */
export const soundWithPostsView = (reader: Reader, sound: Sound, posts: Post[]) => ({
  ...soundView(reader, sound),
  tags: [],
  contentMetadataResources: postsView(reader, posts),
});

/** How long a sound lasts, its own page doesn't tell. */
export const soundStatisticsView = (reader: Reader, sound: Sound, postsCount: number) => ({
  ...namedSound(reader, sound),
  tags: [],
  musicPostsCount: postsCount,
  musicSubscribersCount: reader.world.savedSounds.countTo(sound.id),
});
