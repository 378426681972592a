import { theme } from "~/core/theme";
import { text } from "~/core/translations";
import { setTheme } from "~/data/appearance";
import { Radios } from "~/ui/small/radios";
import { useNotifier } from "~/ui/use-notifier";
import { SettingScreen } from "./setting-screen";

const themes = [
  ["dark", "Dark"],
  ["light", "Light"],
] as const;

export const ThemeSetting = () => (
  <SettingScreen title="Set Theme">
    <Radios label={text("Set Theme")} choices={themes} selected={useNotifier(theme)} onSelect={setTheme} />
  </SettingScreen>
);
