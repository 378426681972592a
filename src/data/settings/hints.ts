import { plainKeys, storageKey } from "~/core/storage-keys";
import { truth } from "../record";
import { box } from "../session/session";
import { entry } from "../store/box";

/** Hints that are due until something else is stored. */
const due = {
  score: "dbKeyScoreHelper",
  videoEditTab: "dbKeyEditTabVideoHelper",
  imageEditTab: "dbKeyEditTabImageHelper",
  story: "dbKeyStoryHelper",
  mediaQuality: "dbKeyMediaQualityHelper",
  arFilters: "dbKeyArFilterHelper",
  gallery: "dbKeyGalleryHelper",
  dubsmashMusic: "dbKeyDubsmashMusicHelper",
  muteIcon: "dbKeyMuteHelper",
  cultural: "dbKeyLeaderBoardHelper",
  syncContact: "dbKeySyncHelper",
} as const;

/** Hints that were stored as shown. */
const shown = {
  touchMagic: plainKeys.touchMagicHelper,
  storySticker: plainKeys.storyStickerHelper,
  singleView: plainKeys.singleViewHelper,
  profile: plainKeys.singleViewProfileHelper,
  myProfile: plainKeys.singleViewMyProfileHelper,
} as const;

/** A guided hint that each account sees once. */
export type Hint = keyof typeof due | keyof typeof shown;

const isShownFlag = (hint: Hint): hint is keyof typeof shown => hint in shown;
const flag = (hint: Hint) =>
  isShownFlag(hint) ? entry(shown[hint], truth, false) : entry(storageKey(due[hint]), truth, true);

/** Where it is kept which hints the account has seen. */
export const hintFlags = [...Object.keys(due), ...Object.keys(shown)].map((hint) => flag(hint as Hint));

export const hintIsDue = (hint: Hint): boolean => box().get(flag(hint)) !== isShownFlag(hint);

/** Called as the hint appears, so that it doesn't come back when the user leaves before its end. */
export const hintWasShown = (hint: Hint): void => box().put(flag(hint), isShownFlag(hint));
