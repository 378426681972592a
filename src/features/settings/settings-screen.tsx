import IconLanguage from "@tabler/icons-react/icons/IconLanguage";
import IconPalette from "@tabler/icons-react/icons/IconPalette";
import { appVersion } from "~/platform/device";
import { Screen } from "~/ui/screen";
import { go } from "~/ui/screens";
import styles from "./settings.module.css";
import { text } from "./texts";

/** A row each; `screen` names a row of the table of screens. */
const settings = [
  { screen: "language", name: () => text("Language"), Icon: IconLanguage },
  { screen: "theme", name: () => text("Theme"), Icon: IconPalette },
] as const;

/** All settings of the account. */
export const SettingsScreen = () => (
  <Screen title={text("Settings")}>
    {settings.map(({ screen, name, Icon }) => (
      <button key={screen} type="button" className={styles.row} onClick={() => void go(screen, {})}>
        <Icon size={25} />
        {name()}
      </button>
    ))}
    <p className={styles.version}>V {appVersion}</p>
  </Screen>
);
