import IconLanguage from "@tabler/icons-react/icons/IconLanguage";
import IconPalette from "@tabler/icons-react/icons/IconPalette";
import { text } from "~/core/translations";
import { appVersion } from "~/platform/device";
import { openScreen } from "~/ui/navigation";
import { LanguageSetting } from "./language-setting";
import { SettingScreen } from "./setting-screen";
import styles from "./settings.module.css";
import { ThemeSetting } from "./theme-setting";

const settings = [
  { name: "Language", Icon: IconLanguage, Screen: LanguageSetting },
  { name: "theme", Icon: IconPalette, Screen: ThemeSetting },
] as const;

/** All settings of the account. */
export const SettingAccount = () => (
  <SettingScreen title="Setting">
    {settings.map(({ name, Icon, Screen }) => (
      <button key={name} type="button" className={styles.row} onClick={() => openScreen(<Screen />)}>
        <Icon size={25} />
        {text(name)}
      </button>
    ))}
    <p className={styles.version}>V {appVersion}</p>
  </SettingScreen>
);
