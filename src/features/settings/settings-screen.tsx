import IconBadgeHd from "@tabler/icons-react/icons/IconBadgeHd";
import IconBell from "@tabler/icons-react/icons/IconBell";
import IconLock from "@tabler/icons-react/icons/IconLock";
import IconLogout from "@tabler/icons-react/icons/IconLogout";
import IconPalette from "@tabler/icons-react/icons/IconPalette";
import IconUser from "@tabler/icons-react/icons/IconUser";
import IconUserPlus from "@tabler/icons-react/icons/IconUserPlus";
import { useIsSignedIn } from "~/ui/hooks/use-is-signed-in";
import { Screen } from "~/ui/navigation/screen";
import { go } from "~/ui/navigation/screens";
import { versionText } from "~/ui/text/version-text";
import { askToSignOut } from "../profile/sign-out";
import { inviteFriends } from "./invite-friends";
import { type SettingRow, SettingRows } from "./setting-rows";
import styles from "./settings.module.css";
import { text } from "./texts";

const settings = (): SettingRow[] => [
  { name: text("Invite friends"), Icon: IconUserPlus, open: inviteFriends },
  { name: text("Account"), Icon: IconUser, open: () => go("accountSettings", {}) },
  { name: text("Privacy"), Icon: IconLock, open: () => go("privacySettings", {}) },
  { name: text("Notifications"), Icon: IconBell, open: () => go("pushSettings", {}) },
  { name: text("Photo and video quality"), Icon: IconBadgeHd, open: () => go("mediaQuality", {}) },
  { name: text("Appearance"), Icon: IconPalette, open: () => go("theme", {}) },
];
const signOut = (): SettingRow => ({ name: text("Log out"), Icon: IconLogout, open: askToSignOut });

/** All settings of the account. */
export function SettingsScreen() {
  const isSignedIn = useIsSignedIn();
  return (
    <Screen title={text("Settings")}>
      <SettingRows rows={isSignedIn ? [...settings(), signOut()] : settings()} />
      <p className={styles.version}>{versionText()}</p>
    </Screen>
  );
}
