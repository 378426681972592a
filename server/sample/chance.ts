type Words = (string | number)[];

/**
 * A chance from 0 up to 1 that hangs on nothing but what it is about. It falls the same way at every start, and stays as
 * it is when other people, posts or texts are added.
 */
export function chance(...about: Words): number {
  let hash = 0x811c9dc5;
  for (const word of about) {
    const text = `${word}.`;
    for (let place = 0; place < text.length; place++) {
      hash = Math.imul(hash ^ text.charCodeAt(place), 0x01000193);
    }
  }
  // Words that differ in their last letter alone are as far apart as any.
  hash = Math.imul(hash ^ (hash >>> 16), 0x85ebca6b);
  hash = Math.imul(hash ^ (hash >>> 13), 0xc2b2ae35);
  return ((hash ^ (hash >>> 16)) >>> 0) / 2 ** 32;
}

/** A whole number from `least` to `most`. */
export const whole = (least: number, most: number, ...about: Words): number =>
  least + Math.floor(chance(...about) * (most - least + 1));

/** An id that is the same at every start. */
export const lastingId = (...about: Words): string => String(chance(...about) * 2 ** 32);

/** Some moment since `start`, more likely an early one. */
export const since = (start: number, ...about: Words): number =>
  start + Math.round((Date.now() - start) * chance(...about) ** 3);

/** The item that has the best chance. */
export function one<Item>(items: readonly Item[], chanceOf: (item: Item) => number): Item {
  const chances = items.map(chanceOf);
  return items[chances.indexOf(Math.max(...chances))]!;
}
