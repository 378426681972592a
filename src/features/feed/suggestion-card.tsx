import { useEffect, useRef } from "react";
import type { ProfileResponseSuggestion } from "~/data/models/profile";
import { session } from "~/data/session";
import { addToTrackingDB } from "~/data/tracking";
import { PageAvatar } from "~/ui/avatars/avatar-widget";
import { openProfile } from "~/ui/destinations";
import { TilePicture } from "~/ui/posts/post-tile";
import { pageOf } from "./feed-item";
import { FollowBtnSuggestion } from "./follow-btn-suggestion";
import styles from "./suggestions.module.css";

const shownPosts = 3;

interface SuggestionCardProps {
  suggestion: ProfileResponseSuggestion;
  onShown?: (user: ProfileResponseSuggestion) => void;
}

/** A suggested user with the latest posts. */
export function SuggestionCard({ suggestion, onShown }: SuggestionCardProps) {
  const card = useRef<HTMLLIElement>(null);
  const page = pageOf(suggestion);
  const name = page.pageId ?? "";
  const posts = suggestion.contentMetadataResources?.content ?? [];

  useEffect(() => {
    const report = ([entry]: IntersectionObserverEntry[]) => {
      if (entry!.isIntersecting) onShown?.(suggestion);
      if (entry!.intersectionRatio < 1) return;
      const envObject = session().userName;
      addToTrackingDB({ action: "SUGGEST_PAGE", env: "WALL", envObject, object: name, type: "FEED" });
    };
    const observer = new IntersectionObserver(report, { threshold: [0, 1] });
    observer.observe(card.current!);
    return () => observer.disconnect();
  }, [suggestion, onShown, name]);

  return (
    <li ref={card} className={styles.card}>
      <button
        type="button"
        onClick={() => void openProfile({ ...page, pageId: name }, { envType: "SUGGEST_PAGE" })}
      >
        <PageAvatar name={name} picture={page.links.profilePicture} size={42} />
        <strong>{name}</strong>
        <span>{page.title}</span>
        <span className={styles.pictures}>
          {posts.slice(0, shownPosts).map((post) => (
            <span key={post.postId}>
              <TilePicture post={post} />
            </span>
          ))}
        </span>
      </button>
      <FollowBtnSuggestion page={page} />
    </li>
  );
}
