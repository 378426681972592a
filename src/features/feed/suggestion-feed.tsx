import { useEffect, useLayoutEffect, useRef } from "react";
import { text } from "~/core/translations";
import type { ProfileResponseSuggestion } from "~/data/models/profile";
import { useIsInView } from "~/ui/navigation";
import { SuggestionCard } from "./suggestion-card";
import styles from "./suggestions.module.css";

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
  useArrowKeys(row);

  useLayoutEffect(() => {
    if (first) row.current!.scrollLeft = scrolled.get(first) ?? 0;
  }, [first]);

  return (
    <section className={styles.strip}>
      <h2>{text("Suggested Users")}</h2>
      <ul ref={row} onScroll={({ currentTarget }) => first && scrolled.set(first, currentTarget.scrollLeft)}>
        {suggestions.map((user) => (
          <SuggestionCard key={user.pageStatisticsResource?.name} suggestion={user} onShown={onShown} />
        ))}
      </ul>
    </section>
  );
}

/** Left and right go from card to card, without a click into them first. */
function useArrowKeys(row: React.RefObject<HTMLElement | null>): void {
  const isInView = useIsInView();
  useEffect(() => {
    if (!isInView) return;
    const press = (event: KeyboardEvent) => {
      const step = { ArrowLeft: -1, ArrowRight: 1 }[event.key];
      const cards = row.current!;
      if (!step || event.defaultPrevented || cards.closest("[inert]")) return;
      event.preventDefault();
      cards.scrollBy({ left: step * cards.firstElementChild!.clientWidth, behavior: "smooth" });
    };
    document.addEventListener("keydown", press);
    return () => document.removeEventListener("keydown", press);
  }, [isInView, row]);
}
