import { useState } from "react";
import type { Notifier } from "~/core/notifier";
import { type FeedItem, itemKey } from "./feed-item";

/**
 * The number of a feed's first page. What the user watches keeps its number when others come or go before it, and so
 * stays on the screen; a list that begins anew (another `round`) does so right there.
 */
export function useFirstPage(items: readonly FeedItem[], round: number, inView: Notifier<string>): number {
  const [numbered, setNumbered] = useState({ items, round, firstPage: 0 });
  if (numbered.items === items) return numbered.firstPage;

  const placeIn = (all: readonly FeedItem[]) => all.findIndex((item) => itemKey(item) === inView.value);
  const before = placeIn(numbered.items);
  const pageInView = numbered.firstPage + (before < 0 ? numbered.items.length : before);
  const place = round === numbered.round ? placeIn(items) : 0;
  const firstPage = place < 0 ? numbered.firstPage : pageInView - place;
  setNumbered({ items, round, firstPage });
  return firstPage;
}
