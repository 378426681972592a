import IconCrownFilled from "@tabler/icons-react/icons/IconCrownFilled";
import { localDigits } from "~/core/translations";
import type { Page } from "~/data/people/page";
import { PageAvatar } from "~/ui/avatars/page-avatar";
import { PlaceholderRows, Skeleton } from "~/ui/loading/skeleton";
import { FollowButton } from "~/ui/people/follow-button";
import styles from "./leaderboard.module.css";
import { text } from "./texts";

interface PodiumProps {
  /** Up to three, the best first. */
  pages: readonly Page[];
  pointsOf: (page: Page) => string;
  onOpen: (page: Page) => void;
}

/** The best three: the first one stands in the middle, and highest. */
export const Podium = ({ pages, pointsOf, onOpen }: PodiumProps) => (
  <ol className={styles.podium}>
    {pages.map((page, index) => (
      <li key={page.pageId}>
        <button
          type="button"
          aria-label={`${text("Number {place}", { place: index + 1 })}: ${page.pageId}`}
          onClick={() => onOpen(page)}
        >
          <IconCrownFilled size={index === 0 ? 38 : 28} />
          <PageAvatar
            name={page.pageId}
            picture={page.links.profilePicture}
            radius={index === 0 ? 50 : 40}
            index={index}
          />
          <b>{page.pageId}</b>
        </button>
        <span>{text("{points} points", { points: pointsOf(page) })}</span>
        <FollowButton page={page} />
        <i>{localDigits(index + 1)}</i>
      </li>
    ))}
  </ol>
);

export const PodiumPlaceholder = () => (
  <>
    <div className={styles.podium}>
      {[50, 40, 40].map((radius, index) => (
        <div key={index}>
          <Skeleton width={2 * radius} height={2 * radius} radius={radius} />
          <Skeleton width={70} height={16} radius={6} />
          <i />
        </div>
      ))}
    </div>
    <PlaceholderRows count={10} />
  </>
);
