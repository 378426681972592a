import { useLayoutEffect, useRef } from "react";
import type { ProfileResponseSuggestion } from "~/data/people/profile";
import { useKeys } from "~/ui/hooks/use-keys";
import { SuggestionCard } from "./suggestion-card";
import styles from "./suggestions.module.css";
import { text } from "./texts";

interface SuggestionFeedProps {
  suggestions: readonly ProfileResponseSuggestion[];
  /** Told of every user who comes onto the screen. */
  onShown?: (user: ProfileResponseSuggestion) => void;
}

/** How far each group was scrolled, for when the user comes back to it; a group is known by its first user. */
const scrolled = new WeakMap<ProfileResponseSuggestion, number>();

/** Users to follow, one beside the other. */
export function SuggestionFeed({ suggestions, onShown }: SuggestionFeedProps) {
  const row = useRef<HTMLUListElement>(null);
  const [first] = suggestions;
  useKeys(row, (key) => {
    const step = { ArrowLeft: -1, ArrowRight: 1 }[key];
    const cards = row.current!;
    if (step) cards.scrollBy({ left: step * cards.firstElementChild!.clientWidth, behavior: "smooth" });
    return step !== undefined;
  });

  useLayoutEffect(() => {
    if (first) row.current!.scrollLeft = scrolled.get(first) ?? 0;
  }, [first]);

  return (
    <section className={styles.strip}>
      <h2>{text("Suggested for you")}</h2>
      <ul ref={row} onScroll={({ currentTarget }) => first && scrolled.set(first, currentTarget.scrollLeft)}>
        {suggestions.map((user) => (
          <SuggestionCard key={user.pageStatisticsResource?.name} suggestion={user} onShown={onShown} />
        ))}
      </ul>
    </section>
  );
}
