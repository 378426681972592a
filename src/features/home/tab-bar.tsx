import IconUserFilled from "@tabler/icons-react/icons/IconUserFilled";
import { type ComponentProps, type ReactNode, useEffect } from "react";
import { localDigits } from "~/core/translations";
import { profilePicture } from "~/data/account/profile-picture";
import { setChatTabShown, unreadChats } from "~/data/chat/unread-chats";
import { countUnseenPushes, notificationDot } from "~/data/notifications/notifications";
import { sendAnalyticsEvent } from "~/data/reports/analytics";
import { session } from "~/data/session/session";
import { AvatarPicture } from "~/ui/avatars/page-avatar";
import { whenLoaded } from "~/ui/dialogs/with-loading";
import { useIsSignedIn } from "~/ui/hooks/use-is-signed-in";
import { useLongPress } from "~/ui/hooks/use-long-press";
import { useNotifier } from "~/ui/hooks/use-notifier";
import { enterTab } from "~/ui/navigation/enter-tab";
import { closeScreensOfTab, jumpTopOfList, navigation, type Tab } from "~/ui/navigation/navigation";
import { text } from "./first-texts";
import { openCreation } from "./open-creation";
import styles from "./tab-bar.module.css";
import { tabIcons } from "./tab-icons";

const chooseAccount = async () => (await whenLoaded(import("./accounts")))?.openAccounts();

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
      <button
        type="button"
        className={styles.item}
        aria-label={text("Create")}
        onClick={() => void openCreation()}
      >
        <tabIcons.create size={26} />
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
  const { count, hasNew } = useNotifier(unreadChats);
  const isChatShown = useNotifier(navigation).tab === "chat";
  useEffect(() => setChatTabShown(isChatShown), [isChatShown]);
  if (count < 1) return null;
  const number = localDigits(count);
  const isDot = isChatShown || !hasNew;
  return (
    <i
      className={isDot ? styles.dot : styles.badge}
      role="img"
      aria-label={text("Unread: {count}", { count: number })}
    >
      {!isDot && number}
    </i>
  );
}

function ProfilePicture() {
  useNotifier(profilePicture.changed);
  if (!useIsSignedIn()) return <tabIcons.profile size={27} />;
  const { link } = profilePicture;
  return link ? (
    <AvatarPicture url={link} radius={14} />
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
  const isShown = hasNewNotification ? isLive || !isProfileShown : countUnseenPushes() > 0;
  return isShown && <i className={styles.dot} role="img" aria-label={text("New activity")} />;
}
