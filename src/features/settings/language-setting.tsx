import { isPersian, text } from "~/core/translations";
import { chooseLanguage } from "~/data/appearance";
import { Radios } from "~/ui/small/radios";
import { SettingScreen } from "./setting-screen";

const languages = [
  ["fa", "Persian"],
  ["en", "English"],
] as const;

/** Persian or English for the whole interface, which is then drawn anew. */
export const LanguageSetting = () => (
  <SettingScreen title="Language">
    <Radios
      label={text("Language")}
      choices={languages}
      selected={isPersian() ? "fa" : "en"}
      onSelect={chooseLanguage}
    />
  </SettingScreen>
);
