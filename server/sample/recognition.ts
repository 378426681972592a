import type { Reader } from "./access";
import { colorDistance, colorsOf, melodyLikeness, melodyOf } from "./likeness";
import { readMedia } from "./media-server";
import { openPosts } from "./rules";
import type { Post, Sound, World } from "./world";

/** Below it, two melodies have only their key or pace in common. */
const leastLikeness = 0.6;
const mostPosts = 60;

/** What is known of the network's own files is found out once, when it is first needed. */
function remembered<Known>(find: (file: Uint8Array) => Promise<Known>) {
  const known = new Map<string, Promise<Known>>();
  return (path: string): Promise<Known> => {
    const found = known.get(path) ?? readMedia(path).then((file) => find(file ?? new Uint8Array()));
    known.set(path, found);
    return found;
  };
}

const knownMelody = remembered(melodyOf);
const knownColors = remembered(colorsOf);

/** The song that plays in a recording or clip; null where it is none of the network's. */
export async function songIn(world: World, recording: Uint8Array): Promise<Sound | null> {
  const heard = await melodyOf(recording);
  let [best, likeness]: [Sound | null, number] = [null, leastLikeness];
  for (const song of heard.length > 0 ? world.sounds.values() : []) {
    const found = melodyLikeness(heard, await knownMelody(song.file.path));
    if (found > likeness) [best, likeness] = [song, found];
  }
  return best;
}

/** Finds out which songs play in a new post, so that it joins the others that use them. */
export async function nameSongs(world: World, post: Post): Promise<void> {
  for (const [index, { still, files }] of post.contents.entries()) {
    const clip = still && (await readMedia(files.original.path));
    if (clip) post.sounds[index] = (await songIn(world, clip))?.id ?? null;
  }
}

/** Posts with a picture in colours like these, the closest first. */
export async function postsInColors(reader: Reader, colors: Uint8Array): Promise<Post[]> {
  const distances = new Map<Post, number>();
  for (const post of openPosts(reader)) {
    const pictures = await Promise.all(
      post.contents.map(({ still, files }) => knownColors((still?.files ?? files).low.path)),
    );
    distances.set(post, Math.min(...pictures.map((known) => colorDistance(colors, known))));
  }
  return [...distances.keys()].sort((a, b) => distances.get(a)! - distances.get(b)!).slice(0, mostPosts);
}
