import { Notifier } from "~/core/notifier";
import { plainKeys } from "~/core/storage-keys";
import { integer } from "../record";
import { entry } from "../store/box";

/** 1 low, 2 standard, 3 high. */
export const mediaQualitySetting = entry(plainKeys.mediaQuality, integer, 2);
/** Told after the user chose another one: lists show their pictures anew. */
export const mediaQualityChanged = new Notifier<void>(undefined);
