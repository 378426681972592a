import { latinDigits } from "~/core/translations";
import { search } from "~/data/search/search";
import { type SearchKind, searchHistory } from "~/data/search/search-history";

/** Digits and signs alone are the beginning of no post's title. */
const hasNoWord = (typed: string): boolean => /^[\d\-+_!@#$%^&*.,?]*$/.test(latinDigits(typed));

/** What the user may want to look for: what they looked for last, until they type. */
export async function suggest(kind: SearchKind, typed: string): Promise<readonly string[]> {
  if (!typed) return searchHistory.get(kind);
  if (!typed.trim() || (kind === "posts" && hasNoWord(typed))) return [];
  const found = await search.suggest(kind, typed);
  return found.ok ? found.value : [];
}

/** What is looked for when a suggestion is chosen: people without their network, hashtags without their "#". */
export function termOf(kind: SearchKind, suggestion: string): string {
  if (kind === "users") return suggestion.split("@")[0]!;
  return kind === "hashtags" ? suggestion.replace(/^#/, "") : suggestion;
}
