import { plainKeys } from "~/core/storage-keys";
import { type ThemeType, theme } from "~/core/theme";
import { showToastTimeOut } from "~/core/toast";
import { type Language, language, loadLanguage } from "~/core/translations";
import { localeName } from "~/platform/device";
import { preferences } from "~/platform/preferences";
import { box } from "./session";
import { languageSetting, themeSetting } from "./store/settings-store";

/** Kept where the page's first script finds it, so that the first frame looks right before anything has loaded. */
function mirror(): void {
  localStorage.setItem("appearance", JSON.stringify({ theme: theme.value, language: language.value }));
  document.documentElement.dataset.theme = theme.value;
  document.documentElement.lang = language.value ?? "en";
}

/** Without a choice the account's own language is taken, else the device's. */
export async function setNewLanguage(choice?: Language): Promise<void> {
  const next = choice ?? box().get(languageSetting) ?? (localeName() === "fa_IR" ? "fa" : "en");
  await loadLanguage(next);
  box().put(languageSetting, next);
  // The service worker words its notifications in it.
  void preferences.set(plainKeys.language, next);
  mirror();
}

/** What the user picks; without its table the old language stays. */
export const chooseLanguage = (choice: Language): Promise<void> =>
  setNewLanguage(choice).catch(showToastTimeOut);

export function setTheme(next: ThemeType): void {
  box().put(themeSetting, next);
  theme.set(next);
  mirror();
}

/** Brings the app into the look that the active account has chosen. */
export async function applyAppearance(): Promise<void> {
  theme.set(box().get(themeSetting));
  await setNewLanguage();
}
