import { shortCount } from "~/core/short-count";
import { localNumber } from "~/core/translations";
import type { ProfileStatics } from "~/data/people/profile";
import { go, type Screens } from "~/ui/navigation/screens";
import { useRelation } from "~/ui/people/use-relation";
import type { Profile } from "./profile";
import styles from "./profile.module.css";
import { text } from "./texts";

/** Pages that were taken over from another network tell how many follow them there. */
const followersElsewhere: Record<string, () => string> = {
  instagram: () => text("Instagram followers"),
  telegram: () => text("Telegram followers"),
  tiktok: () => text("TikTok followers"),
  twitter: () => text("Twitter followers"),
  youtube: () => text("YouTube followers"),
};

/** How much there is on a page, and who follows whom. */
export function ProfileCounts({ profile, page }: { profile: Profile; page: ProfileStatics }) {
  const { isBlocked } = useRelation(profile.named);
  const { postsCount, followersCount, followingCount, originalFollowersCount: elsewhere, source } = page;
  const shown = (count: number | null) => (count === null ? "" : shortCount(isBlocked ? 0 : count));
  const follows = (name: string, shows: Screens["follows"]["shows"], count: number | null) => {
    const isEmpty = elsewhere !== null && !count;
    const open = () => void go("follows", { pageId: profile.pageId, shows });
    return (
      <button type="button" disabled={!profile.mayWatch || isEmpty} onClick={open}>
        <b>{shown(count)}</b>
        {name}
      </button>
    );
  };
  const network = (source ?? profile.pageId.split("@").at(-1)!).toLowerCase();
  return (
    <div className={styles.counts} data-four={(elsewhere !== null && page.hasCrawled) || undefined}>
      <span>
        <b>{postsCount !== null && localNumber(postsCount)}</b>
        {text(postsCount === 1 ? "Post" : "Posts")}
      </span>
      {follows(text(followersCount === 1 ? "Follower" : "Followers"), "followers", followersCount)}
      {(elsewhere === null || page.hasCrawled) && follows(text("Following"), "followings", followingCount)}
      {elsewhere !== null && (
        <span>
          <b>{shown(elsewhere)}</b>
          {followersElsewhere[network]?.() ?? text("Original followers")}
        </span>
      )}
    </div>
  );
}
