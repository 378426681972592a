import { createContext } from "react";

/** How far a list has been read, and how high its rows are: whoever comes back to it finds it as it was left. */
interface ListPlace {
  top: number;
  round: number;
  /** Its virtual rows. */
  drawn?: unknown;
}

const places = new WeakMap<object, ListPlace>();

export function placeOf(list: object): ListPlace {
  const place = places.get(list) ?? { top: 0, round: 0 };
  places.set(list, place);
  return place;
}

export const ListPlaceContext = createContext<ListPlace | null>(null);
