import type { Post } from "~/data/posts/post";

/** How a grid is laid out: all tiles alike, the first one four times as large, or large ones here and there. */
export type GridLayout = "even" | "firstLarge" | "staggered";

export const columns = 3;
/** Fewer posts than this make no good frame for a large first one. */
const leastAroundFirst = 7;
/** The staggered pattern begins anew after so many posts; these of them are large. */
const period = 18;
const largePlaces = [1, 9];

/** Where in a row of three posts the large one stands, if any. Beside it the other two lie one above the other. */
export function largeTileIn(layout: GridLayout, start: number, count: number): number | null {
  if (layout === "firstLarge") return start === 0 && count >= leastAroundFirst ? 0 : null;
  if (layout === "even" || count < start + columns) return null;
  const place = largePlaces.find((large) => large >= start % period && large < (start % period) + columns);
  return place === undefined ? null : place % columns;
}

const isVideo = ({ staticMetadata }: Post) => staticMetadata?.contents[0]?.contentType === "VIDEO";

/** Puts videos on the large tiles of the staggered pattern, the first ones first; what stood there takes their places. */
export function withVideosLarge(posts: readonly Post[]): readonly Post[] {
  const arranged = [...posts];
  for (let start = 0; start < posts.length; start += period) {
    const run = posts.slice(start, start + period);
    const videos = run.flatMap((post, place) => (isVideo(post) && !largePlaces.includes(place) ? place : []));
    for (const large of largePlaces) {
      if (!run[large] || isVideo(run[large])) continue;
      const place = videos.shift();
      if (place === undefined) break;
      arranged[start + large] = run[place]!;
      arranged[start + place] = run[large];
    }
  }
  return arranged;
}
