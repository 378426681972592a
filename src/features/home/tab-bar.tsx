import IconUserFilled from "@tabler/icons-react/icons/IconUserFilled";
import type { ComponentProps, ReactNode } from "react";
import { localDigits, text } from "~/core/translations";
import { sendAnalyticsEvent } from "~/data/analytics";
import { directChats } from "~/data/direct-chats";
import { getNotification, notificationDot } from "~/data/notifications";
import { profilePicture } from "~/data/profile-picture";
import { session } from "~/data/session";
import { AvatarWidget } from "~/ui/avatars/avatar-widget";
import { closeScreensOfTab, jumpTopOfList, navigation, type Tab } from "~/ui/navigation";
import { useIsSignedIn } from "~/ui/use-is-signed-in";
import { useLongPress } from "~/ui/use-long-press";
import { useNotifier } from "~/ui/use-notifier";
import { enterTab } from "./enter-tab";
import styles from "./tab-bar.module.css";
import { tabIcons } from "./tab-icons";

const create = async () => (await import("./open-creation")).openCreation();
const chooseAccount = async () => (await import("./select-account")).selectAccountTavlo();

/** A tap on the tab that is on show leads back to its beginning, and from there to the top of its list. */
function tapTab(tab: Tab): void {
  if (tab === navigation.value.tab && !closeScreensOfTab(tab)) jumpTopOfList.set(tab);
  if (tab === "feed" && session().hasToken) sendAnalyticsEvent("feeds_screen");
  void enterTab(tab);
}

export function TabBar() {
  const longPress = useLongPress(() => void chooseAccount());
  return (
    <nav className={styles.bar}>
      <TabButton tab="feed" name={text("Home")} />
      <TabButton tab="explore" name={text("Explore")} />
      <button type="button" className={styles.item} aria-label={text("Create")} onClick={() => void create()}>
        <tabIcons.publish size={26} />
      </button>
      <TabButton tab="chat" name={text("Chat")}>
        <UnreadBadge />
      </TabButton>
      <TabButton
        tab="profile"
        name={text("Profile")}
        icon={<ProfilePicture />}
        // For a guest the first tap has opened the sign-in.
        onDoubleClick={() => session().hasToken && void chooseAccount()}
        {...longPress}
      >
        <ActivityDot />
      </TabButton>
    </nav>
  );
}

interface TabButtonProps extends ComponentProps<"button"> {
  tab: Tab;
  name: string;
  /** In place of the tab's usual one. */
  icon?: ReactNode;
}

function TabButton({ tab, name, icon, children, ...gestures }: TabButtonProps) {
  const isCurrent = useNotifier(navigation).tab === tab;
  const Icon = tabIcons[tab];
  return (
    <button
      type="button"
      className={styles.item}
      data-tab={tab}
      {...gestures}
      aria-current={isCurrent ? "page" : undefined}
      onClick={() => tapTab(tab)}
    >
      {icon ?? <Icon size={26} />}
      <span className={styles.name}>{name}</span>
      {children}
    </button>
  );
}

/** The count of unread messages while there are new ones, later only a dot. */
function UnreadBadge() {
  useNotifier(directChats.changed);
  const count = directChats.unreadCount;
  if (count < 1) return null;
  if (directChats.isChatTabShown || !directChats.hasNewMessage) return <i className={styles.dot} />;
  return <span className={styles.badge}>{localDigits(count)}</span>;
}

function ProfilePicture() {
  useNotifier(profilePicture.changed);
  if (!useIsSignedIn()) return <tabIcons.profile size={27} />;
  const { link } = profilePicture;
  return link ? (
    <AvatarWidget url={link} size={14} />
  ) : (
    <span className={styles.picture}>
      <IconUserFilled size={20} />
    </span>
  );
}

/** Stands at the profile while there is something new in the activity list. */
function ActivityDot() {
  const { hasNewNotification, isLive } = useNotifier(notificationDot);
  const isProfileShown = useNotifier(navigation).tab === "profile";
  const isShown = hasNewNotification ? isLive || !isProfileShown : getNotification() > 0;
  return isShown && <i className={styles.dot} />;
}
