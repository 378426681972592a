import type { ComponentProps, ReactNode } from "react";
import type { Links } from "~/data/links";
import { PageAvatar } from "../avatars/page-avatar";
import styles from "./page-row.module.css";
import { useSeen } from "./use-seen";

interface PageRowProps extends Omit<ComponentProps<"div">, "about"> {
  page: { pageId: string | null; title?: string | null; links: Links };
  /** The place in the list colours a letter that stands for a picture. */
  index: number;
  onOpen: () => void;
  onSeen?: () => void;
  /** Stands under the name, in place of the title: a text, or an element. */
  about?: ReactNode;
  /** Stands at the end, such as a follow button. */
  children?: ReactNode;
}

/**
 * One page in a list: picture, name and title, with what can be done about it. Whoever flings a list draws a row in each
 * frame, so it takes as few elements as it can.
 */
export function PageRow({ page, index, onOpen, onSeen, about = page.title, children, ...row }: PageRowProps) {
  return (
    <div ref={useSeen<HTMLDivElement>(onSeen)} className={styles.row} {...row}>
      <button type="button" className={styles.page} onClick={onOpen}>
        <PageAvatar name={page.pageId} picture={page.links.profilePicture} index={index} />
        <b>{page.pageId}</b>
        {typeof about === "string" && about ? <span>{about}</span> : about}
      </button>
      {children}
    </div>
  );
}
