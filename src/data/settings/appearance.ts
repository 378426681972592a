import { plainKeys } from "~/core/storage-keys";
import { type ThemeType, theme } from "~/core/theme";
import { type Language, language } from "~/core/translations";
import { localeName } from "~/platform/device";
import { preferences } from "~/platform/preferences";
import { box, languageSetting, themeSetting } from "../session/session";

/** Kept where the page's first script finds it, so that the first frame looks right before anything has loaded. */
function mirror(): void {
  localStorage.setItem("appearance", JSON.stringify({ theme: theme.value, language: language.value }));
  document.documentElement.dataset.theme = theme.value;
  document.documentElement.lang = language.value;
}

export function setLanguage(next: Language): void {
  box().put(languageSetting, next);
  // The service worker words its notifications in it.
  void preferences.set(plainKeys.language, next);
  language.set(next);
  mirror();
}

export function setTheme(next: ThemeType): void {
  box().put(themeSetting, next);
  theme.set(next);
  mirror();
}

/** Brings the app into the look that the active account has chosen. A new one takes the device's language. */
export function applyAppearance(): void {
  theme.set(box().get(themeSetting));
  setLanguage(box().get(languageSetting) ?? (localeName() === "fa_IR" ? "fa" : "en"));
}
