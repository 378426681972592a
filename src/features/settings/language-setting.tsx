import { language, languageNames } from "~/core/translations";
import { setLanguage } from "~/data/settings/appearance";
import { Radios } from "~/ui/controls/radios";
import { Screen } from "~/ui/navigation/screen";
import styles from "./settings.module.css";
import { text } from "./texts";

/** Persian or English for the whole interface, which is then drawn anew. */
export const LanguageSetting = () => (
  <Screen title={text("Language")}>
    <div className={styles.choices}>
      <Radios
        label={text("Language")}
        choices={[
          ["fa", languageNames.fa],
          ["en", languageNames.en],
        ]}
        selected={language.value}
        onSelect={setLanguage}
      />
    </div>
  </Screen>
);
