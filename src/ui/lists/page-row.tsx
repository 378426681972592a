import type { ReactNode } from "react";
import type { Links } from "~/data/links";
import { PageAvatar } from "../avatars/page-avatar";
import styles from "./page-row.module.css";
import { useSeen } from "./use-seen";

interface PageRowProps {
  page: { pageId: string | null; title?: string | null; links: Links };
  /** The place in the list colours a letter that stands for a picture. */
  index: number;
  onOpen: () => void;
  onSeen?: () => void;
  /** Stands under the name, in place of the title. */
  about?: ReactNode;
  /** Stands at the end, such as a follow button. */
  children?: ReactNode;
}

/** One page in a list: picture, name and title, with what can be done about it. */
export function PageRow({ page, index, onOpen, onSeen, about = page.title, children }: PageRowProps) {
  return (
    <div ref={useSeen<HTMLDivElement>(onSeen)} className={styles.row}>
      <button type="button" className={styles.page} onClick={onOpen}>
        <PageAvatar name={page.pageId} picture={page.links.profilePicture} index={index} />
        <span>
          <b>{page.pageId}</b>
          {about && <span className={styles.about}>{about}</span>}
        </span>
      </button>
      {children}
    </div>
  );
}
