import IconTrophy from "@tabler/icons-react/icons/IconTrophy";
import type { ReactNode } from "react";
import { localDigits } from "~/core/translations";
import { countUnseenPushes, notificationDot } from "~/data/notifications/notifications";
import { Page } from "~/data/people/page";
import type { ProfileStatics } from "~/data/people/profile";
import { sendAnalyticsEvent } from "~/data/reports/analytics";
import { useNotifier } from "~/ui/hooks/use-notifier";
import { BouncingDots } from "~/ui/loading/bouncing-dots";
import { go } from "~/ui/navigation/screens";
import { ensureSignedIn } from "~/ui/navigation/sign-in-gate";
import { useFollow } from "~/ui/people/use-follow";
import { writeTo } from "~/ui/people/write-to";
import { showBio } from "./bio-dialog";
import type { Profile } from "./profile";
import styles from "./profile.module.css";
import { text } from "./texts";

interface ActionProps {
  /** Filled is what the app would like to be tapped. */
  filled?: boolean;
  busy?: boolean;
  onClick: () => void;
  children: ReactNode;
}

const Action = ({ filled = false, busy = false, onClick, children }: ActionProps) => (
  <button
    type="button"
    className={styles.action}
    data-filled={filled || undefined}
    aria-busy={busy}
    onClick={() => !busy && onClick()}
  >
    {busy ? <BouncingDots /> : children}
  </button>
);

const Bio = ({ page }: { page: ProfileStatics }) => (
  <Action onClick={() => showBio(page)}>{text("Bio")}</Action>
);

export const OwnActions = ({ page }: { page: ProfileStatics }) => (
  <>
    <Action onClick={() => void go("editProfile", { page })}>{text("Edit profile")}</Action>
    <Action onClick={() => void go("activity", {})}>
      {text("Activity")}
      <ActivityBadge />
    </Action>
    <Bio page={page} />
    <button
      type="button"
      className={styles.action}
      data-tour="score"
      aria-label={text("Score")}
      onClick={() => void go("score", {})}
    >
      <IconTrophy size={24} color="var(--gold)" />
    </button>
  </>
);

/** How much is new in the activity list. */
function ActivityBadge() {
  const { hasNewNotification, notificationCount } = useNotifier(notificationDot);
  const count = hasNewNotification ? notificationCount : countUnseenPushes();
  return (
    count > 0 && <span className={styles.badge}>{count > 99 ? localDigits("99+") : localDigits(count)}</span>
  );
}

interface OtherActionsProps {
  profile: Profile;
  page: ProfileStatics;
  isSuggested: boolean;
}

export function OtherActions({ profile, page, isSuggested }: OtherActionsProps) {
  const follow = useFollow(profile.named, isSuggested, "profile_screen");
  const write = async () => {
    const { name: pageId, title, links, isPublic } = page;
    if (await writeTo(Page.create({ pageId, title, links, isPublic })))
      sendAnalyticsEvent("profile_screen", "profile_chat");
  };
  return (
    <>
      <Action filled={follow.isInviting} busy={follow.isBusy} onClick={follow.change}>
        {follow.name}
      </Action>
      {/* A page that was taken over from another network reads no messages. */}
      {!profile.pageId.includes("@") && <Action onClick={() => void write()}>{text("Message")}</Action>}
      <Bio page={page} />
    </>
  );
}

export function UnblockAction({ profile: { block } }: { profile: Profile }) {
  const isBusy = useNotifier(block.isBusy);
  const unblock = async () => {
    if (!(await ensureSignedIn()) || !block.isOpen()) return;
    sendAnalyticsEvent("profile_screen", "unblock_user");
    await block.set(false);
  };
  return (
    <Action filled busy={isBusy} onClick={() => void unblock()}>
      {text("Unblock")}
    </Action>
  );
}
