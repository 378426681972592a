import IconArrowLeft from "@tabler/icons-react/icons/IconArrowLeft";
import IconChevronDown from "@tabler/icons-react/icons/IconChevronDown";
import IconDots from "@tabler/icons-react/icons/IconDots";
import IconLock from "@tabler/icons-react/icons/IconLock";
import { type ReactNode, useContext } from "react";
import { profilePicture } from "~/data/account/profile-picture";
import type { ProfileStatics } from "~/data/people/profile";
import { PageAvatar } from "~/ui/avatars/page-avatar";
import { GlassButton } from "~/ui/buttons/glass-button";
import { whenLoaded } from "~/ui/dialogs/with-loading";
import { useNotifier } from "~/ui/hooks/use-notifier";
import { RemoteImage } from "~/ui/image/remote-image";
import { Skeleton } from "~/ui/loading/skeleton";
import { LayerContext } from "~/ui/navigation/navigation";
import { useRelation } from "~/ui/people/use-relation";
import { OtherActions, OwnActions, UnblockAction } from "./header-actions";
import type { Profile } from "./profile";
import styles from "./profile.module.css";
import { ProfileCounts } from "./profile-counts";
import { openProfileMenu } from "./profile-menu";
import { showPicture } from "./profile-picture";
import { StoryBubbles } from "./story-bubbles";
import { text } from "./texts";
import { useTour } from "./use-tour";

interface ProfileHeaderProps {
  profile: Profile;
  page: ProfileStatics;
  /** The page was opened from the feed's suggestions. */
  isSuggested: boolean;
}

/** The page's picture with what it tells about itself, and what can be done about it. */
export function ProfileHeader({ profile, page, isSuggested }: ProfileHeaderProps) {
  useNotifier(profilePicture.changed);
  const { isBlocked } = useRelation(profile.named);
  const { isOwn } = profile;
  const picture = isOwn ? profilePicture.link : page.links.profilePicture;
  useTour(isOwn);

  return (
    <>
      <Bar>
        <Menu profile={profile} />
      </Bar>
      <header className={styles.header} data-plain={!picture || undefined}>
        {picture && (
          <button
            type="button"
            className={styles.picture}
            aria-label={text("Show picture")}
            onClick={() => showPicture(profile, picture)}
          >
            <RemoteImage url={picture} fit="cover" />
          </button>
        )}
        <div className={styles.about}>
          {!picture && <PageAvatar name={page.name} picture={null} radius={48} />}
          <Name page={page} isOwn={isOwn} />
          {page.title && <p className={styles.title}>{page.title}</p>}
          <ProfileCounts profile={profile} page={page} />
          <div className={styles.actions}>
            {isOwn ? (
              <OwnActions page={page} />
            ) : isBlocked ? (
              <UnblockAction profile={profile} />
            ) : (
              <OtherActions profile={profile} page={page} isSuggested={isSuggested} />
            )}
          </div>
          {!isBlocked && <StoryBubbles profile={profile} />}
        </div>
      </header>
    </>
  );
}

const Menu = ({ profile }: { profile: Profile }) => (
  <span data-tour="menu" className={styles.menu}>
    <GlassButton name={text("More")} onClick={() => openProfileMenu(profile)}>
      <IconDots size={25} />
    </GlassButton>
  </span>
);

/** Stays in view over the posts; the way back stands where the page was opened from somewhere. */
function Bar({ children }: { children?: ReactNode }) {
  const layer = useContext(LayerContext);
  return (
    <div className={styles.bar}>
      {layer && (
        <GlassButton name={text("Back")} onClick={layer.close}>
          <IconArrowLeft size={25} />
        </GlassButton>
      )}
      <span />
      {children}
    </div>
  );
}

/** On the user's own page the name leads to the other accounts. */
function Name({ page: { name, isPublic }, isOwn }: { page: ProfileStatics; isOwn: boolean }) {
  const lock = isPublic === false && <IconLock size={18} role="img" aria-label={text("Private account")} />;
  if (!isOwn) {
    return (
      <div className={styles.name}>
        {lock}
        <h1>{name}</h1>
      </div>
    );
  }
  const chooseAccount = async () => (await whenLoaded(import("../home/accounts")))?.openAccounts();
  return (
    <button type="button" className={styles.name} onClick={() => void chooseAccount()}>
      {lock}
      <h1>{name}</h1>
      <IconChevronDown size={20} role="img" aria-label={text("Accounts")} />
    </button>
  );
}

/** Stands there until the page has come. The user's settings needn't wait for that. */
export const LoadingHeader = ({ profile }: { profile: Profile }) => (
  <>
    <Bar>{profile.isOwn && <Menu profile={profile} />}</Bar>
    <header className={styles.header}>
      <div className={styles.about}>
        <Skeleton width={120} height={24} />
        <Skeleton width={90} height={18} />
        <div className={styles.loadingCounts}>
          <Skeleton width={64} height={40} />
          <Skeleton width={64} height={40} />
          <Skeleton width={64} height={40} />
        </div>
        <Skeleton width="90%" height={44} radius={5} />
      </div>
    </header>
  </>
);
