import { theme } from "~/core/theme";
import { setTheme } from "~/data/settings/appearance";
import { Radios } from "~/ui/controls/radios";
import { useNotifier } from "~/ui/hooks/use-notifier";
import { Screen } from "~/ui/navigation/screen";
import styles from "./settings.module.css";
import { text } from "./texts";

export const ThemeSetting = () => (
  <Screen title={text("Appearance")}>
    <div className={styles.choices}>
      <Radios
        label={text("Appearance")}
        choices={[
          ["dark", text("Dark")],
          ["light", text("Light")],
        ]}
        selected={useNotifier(theme)}
        onSelect={setTheme}
      />
    </div>
  </Screen>
);
