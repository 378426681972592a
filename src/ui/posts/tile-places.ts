import type { Post } from "~/data/posts/post";

/** How a grid is laid out: all tiles alike, the first one four times as large, or as large as `withLargeTiles` says. */
export type GridLayout = "even" | "firstLarge" | "staggered";

export const columns = 3;
/** Fewer posts than this make no good frame for a large first one. */
const leastAroundFirst = 7;
/** The staggered pattern begins anew after so many posts; these of them are large. */
const period = 18;
const largePlaces = [1, 9];

/** Where in the row that begins at `start` the large tile stands, if any. The other two lie beside it, one above the other. */
export function largeTileIn(layout: GridLayout, posts: readonly Post[], start: number): number | null {
  if (layout === "firstLarge") return start === 0 && posts.length >= leastAroundFirst ? 0 : null;
  if (layout === "even" || posts.length < start + columns) return null;
  const place = posts.slice(start, start + columns).findIndex(({ width }) => width > 1);
  return place < 0 ? null : place;
}

const isVideo = ({ staticMetadata }: Post) => staticMetadata?.contents[0]?.contentType === "VIDEO";

/**
 * Says which posts of a page are large in a staggered grid, `start` being the place of its first one in the list. Videos
 * come first for that: each changes places with a post that has none.
 */
export function withLargeTiles(page: readonly Post[], start: number): readonly Post[] {
  const isLargePlace = (index: number) => largePlaces.includes((start + index) % period);
  const videos = page.flatMap((post, index) => (isVideo(post) && !isLargePlace(index) ? index : []));
  const arranged = [...page];
  for (const [index, post] of page.entries()) {
    if (!isLargePlace(index)) continue;
    const video = isVideo(post) ? undefined : videos.shift();
    if (video !== undefined) arranged[video] = post;
    arranged[index] = { ...page[video ?? index]!, width: 2, height: 2 };
  }
  return arranged;
}
