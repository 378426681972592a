import type { Reader } from "./access";
import { findShot } from "./library";
import type { Post } from "./world";

/** By their files, each with its place. */
const placed = (...shown: string[]) =>
  new Map(shown.map((name, place) => [findShot(name).files.high.path, place]));

/** Clips that fill a phone's screen, the most striking first. */
const strongClips = placed(
  "Above the lake at sunrise",
  "The sky dances",
  "Waves come and go",
  "That moment at the concert",
  "Feeding time in the pond",
  "The fire is still burning",
  "A walk through the bazaar",
  "The sea before nightfall",
  "Petals in the wind",
  "The tea is ready",
  "Rain against the window",
  "Fog drifts through the trees",
);
const strongPictures = placed(
  "The square on a summer night",
  "Sunflowers look for the sun",
  "The Milky Way over the desert",
  "An evening at the bazaar",
  "Moonlight on the water",
  "Full moon over a snowy valley",
  "The lights of the city at night",
  "Football from the air",
  "Carps among the water lilies",
  "The red beach of Hormuz Island",
  "Northern lights above a mountain lake",
  "Balloons over the lake at dawn",
);
const weak = placed(
  "Late for dinner again",
  "My cat watches the rain",
  "The cat and the first snow",
  "Somebody wants breakfast",
  "The happiest dog in the street",
  "He has learnt a new word",
);
const atBeginning = 20;

const fileOf = ({ contents }: Post): string => contents[0]?.files.high.path ?? "";

export const isStriking = (post: Post): boolean =>
  strongClips.has(fileOf(post)) || strongPictures.has(fileOf(post));

/**
 * The posts of a feed as a reader is to meet them: what is new since the network began, then its best, in the reader's
 * language first and every other one a clip, then the others, and last what is less of a sight.
 */
export function wellBegun({ world, language, person }: Reader, posts: readonly Post[]): Post[] {
  const isNew = ({ createdAt }: Post) => createdAt > world.startedAt;
  const isReadable = ({ author }: Post) => world.people.get(author)!.language === language;
  const settled = posts.filter((post) => !isNew(post));
  /** One post for each file. Where the reader's language has none, another one's serves. */
  const bestOf = (strong: ReadonlyMap<string, number>): Post[] => {
    const fitting = settled.filter(
      (post) => strong.has(fileOf(post)) && post.author !== person?.name && post.repostOf === null,
    );
    const byFile = new Map<string, Post>();
    for (const post of [...fitting.filter(isReadable), ...fitting]) {
      if (!byFile.has(fileOf(post))) byFile.set(fileOf(post), post);
    }
    return [...byFile.values()].sort(
      (a, b) =>
        Number(isReadable(b)) - Number(isReadable(a)) || strong.get(fileOf(a))! - strong.get(fileOf(b))!,
    );
  };
  const pictures = bestOf(strongPictures);
  const beginning = bestOf(strongClips)
    .flatMap((clip, place) => [clip, pictures[place] ?? []].flat())
    .slice(0, atBeginning);
  const rest = settled.filter((post) => !beginning.includes(post));
  return [
    ...posts.filter(isNew),
    ...beginning,
    ...rest.filter((post) => !weak.has(fileOf(post))),
    ...rest.filter((post) => weak.has(fileOf(post))),
  ];
}
