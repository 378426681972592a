import { createContext } from "react";

/** How far a list has been read, and how high its rows are: whoever comes back to it finds it as it was left. */
interface ListPlace {
  top: number;
  round: number;
  /** What scrolls it, while it is on show. */
  scroller?: Element;
  /** Its virtual rows. */
  drawn?: unknown;
}

const places = new WeakMap<object, ListPlace>();

export function placeOf(list: object): ListPlace {
  const place = places.get(list) ?? { top: 0, round: 0 };
  places.set(list, place);
  return place;
}

/** Whether the reader has gone on from its beginning. */
export function isReadOn(list: object): boolean {
  const { scroller, top } = placeOf(list);
  return (scroller?.scrollTop ?? top) > 0;
}

/** Shows whatever has come to the top of it. */
export function showBeginning(list: object): void {
  placeOf(list).scroller?.scrollTo(0, 0);
}

export const ListPlaceContext = createContext<ListPlace | null>(null);
