import { Notifier } from "~/core/notifier";
import { plainKeys, storageKey } from "~/core/storage-keys";
import type { ThemeType } from "~/core/theme";
import type { Language } from "~/core/translations";
import { enumeration, type Field, integer, text, truth } from "../record";
import { entry } from "../store/box";

/** The settings of each account. */
export const languageSetting = entry(plainKeys.language, text as Field<Language | null>);
export const themeSetting = entry(
  storageKey("dBKeysTheme"),
  enumeration<ThemeType>({ dark: "dark", light: "light" }, 9),
  "dark",
);
export const slideShowSetting = entry(storageKey("slideShow"), truth, false);
/** 1 low, 2 standard, 3 high. */
export const mediaQualitySetting = entry(plainKeys.mediaQuality, integer, 2);
/** Told after the user chose another media quality: lists show their pictures anew. */
export const mediaQualityChanged = new Notifier<void>(undefined);
