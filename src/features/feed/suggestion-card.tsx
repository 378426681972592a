import { useEffect, useMemo, useRef } from "react";
import type { ProfileResponseSuggestion } from "~/data/people/profile";
import type { SeenIn } from "~/data/posts/seen-in";
import { track } from "~/data/reports/tracking";
import { session } from "~/data/session/session";
import { PageAvatar } from "~/ui/avatars/page-avatar";
import { FollowButton } from "~/ui/people/follow-button";
import { openPage } from "~/ui/people/open-page";
import { TilePicture } from "~/ui/posts/post-tile";
import { pageOf } from "./feed-item";
import styles from "./suggestions.module.css";

const shownPosts = 3;

interface SuggestionCardProps {
  suggestion: ProfileResponseSuggestion;
  onShown?: (user: ProfileResponseSuggestion) => void;
}

/** A suggested user with the latest posts. */
export function SuggestionCard({ suggestion, onShown }: SuggestionCardProps) {
  const card = useRef<HTMLLIElement>(null);
  const page = useMemo(() => pageOf(suggestion), [suggestion]);
  const name = page.pageId ?? "";
  const posts = suggestion.contentMetadataResources?.content ?? [];

  useEffect(() => {
    const report = ([entry]: IntersectionObserverEntry[]) => {
      if (entry!.isIntersecting) onShown?.(suggestion);
      if (entry!.intersectionRatio < 1) return;
      const seenIn: SeenIn = { list: "FEED", about: session().userName };
      track({ action: "SUGGEST_PAGE", seenIn, object: name, type: "FEED" });
    };
    const observer = new IntersectionObserver(report, { threshold: [0, 1] });
    observer.observe(card.current!);
    return () => observer.disconnect();
  }, [suggestion, onShown, name]);

  return (
    <li ref={card} className={styles.card}>
      <button type="button" onClick={() => void openPage(page, { list: "SUGGEST_PAGE" })}>
        <PageAvatar name={name} picture={page.links.profilePicture} radius={42} />
        <strong>{name}</strong>
        <span className={styles.title}>{page.title}</span>
        <span className={styles.pictures}>
          {posts.slice(0, shownPosts).map((post) => (
            <span key={post.postId}>
              <TilePicture post={post} />
            </span>
          ))}
        </span>
      </button>
      <FollowButton page={page} fromSuggestion />
    </li>
  );
}
