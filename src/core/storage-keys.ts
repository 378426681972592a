import type { storageNames } from "./storage-names";

export type StorageKey = keyof typeof storageNames;

// Worked out by the build: a slow phone's start would wait for them.
const digests = __STORAGE_KEYS__;

export const storageKey = (name: StorageKey): string => digests[name];

/** Keys that stand in a box under their readable text. */
export const plainKeys = {
  language: "MyApplication_language",
  mediaQuality: "dBKeysMediaQualitySetting",
  touchMagicHelper: "dBKeysTouchMagicInitAppHelper",
  storyStickerHelper: "dBKeysStoryStickerHelperIsInitFlagToDB",
  singleViewHelper: "dBKeysSingleViewInitAppHelper",
  singleViewProfileHelper: "dBKeysSingleViewInitProfileHelper",
  singleViewMyProfileHelper: "dBKeysSingleViewInitMyProfileHelper",
  firstOpen: "dBKeysInitAppHelper",
} as const;

const digest = /^[0-9a-f]{40}$/;

/** The key for a name from outside: the name itself, unless the app keeps something of its own there. */
export const foreignKey = (name: string): string =>
  digest.test(name) || Object.values<string>(plainKeys).includes(name) ? `foreign:${name}` : name;
