import IconHash from "@tabler/icons-react/icons/IconHash";
import type { ReactNode } from "react";
import type { Links } from "~/data/links";
import type { SeenIn } from "~/data/posts/seen-in";
import { go } from "../navigation/screens";
import styles from "./tag-row.module.css";
import { useSeen } from "./use-seen";

interface TagRowProps {
  /** Named with its "#", as the server has it. */
  tag: { tagName: string | null; links: Links };
  /** A line under the name. */
  about?: string;
  /** What the list is, for the hashtag's page. */
  seenIn: SeenIn;
  onSeen?: () => void;
  /** Stands at the end, such as a follow button. */
  children?: ReactNode;
}

/** One hashtag in a list. It leads to its posts. */
export function TagRow({ tag, about, seenIn, onSeen, children }: TagRowProps) {
  const tagName = (tag.tagName ?? "").replace("#", "");
  return (
    <div ref={useSeen<HTMLDivElement>(onSeen)} className={styles.tag}>
      <button type="button" onClick={() => void go("hashtag", { tagName, seenIn })}>
        <span className={styles.sign}>
          <IconHash size={24} />
        </span>
        <span className={styles.name}>
          <b dir="auto">{tagName}</b>
          {about && <span>{about}</span>}
        </span>
      </button>
      {children}
    </div>
  );
}
