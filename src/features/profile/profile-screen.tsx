import IconSettings from "@tabler/icons-react/icons/IconSettings";
import { text } from "~/core/translations";
import { session } from "~/data/session";
import { IconButton } from "~/ui/buttons/icon-button";
import { ComingSoon } from "~/ui/coming-soon";
import { openWhenLoaded } from "~/ui/dialogs/with-loading";
import { TavloAppBar } from "~/ui/small/tavlo-app-bar";
import styles from "./profile.module.css";

const openSettings = () =>
  openWhenLoaded(async () => {
    const { SettingAccount } = await import("../settings/setting-account");
    return <SettingAccount />;
  });

/** The signed-in user's own page, so far only with the way to the settings. */
export const ProfileScreen = () => (
  <div className={styles.screen}>
    <TavloAppBar title={session().userName}>
      <IconButton name={text("Setting")} onClick={openSettings}>
        <IconSettings size={25} />
      </IconButton>
    </TavloAppBar>
    <ComingSoon title={text("Profile")} />
  </div>
);
