import { storageKey } from "~/core/storage-keys";
import { PostInsightObject } from "../models/insight";
import { RewardObject, ScoreModel, WheelResponse } from "../models/score";
import { integer, list } from "../record";
import { entry } from "./box";
import { replyCopy } from "./reply-copies";

/** Replies that are shown again while they are fresh, each with the time at which it came. */
export const storedScore = entry(storageKey("dBKeysScore"), ScoreModel);
export const storedWeekRewards = entry(storageKey("dBKeysWeekRewardList"), RewardObject);
export const storedAllRewards = entry(storageKey("dBKeysRewardList"), RewardObject);
export const storedPostInsights = entry(storageKey("dBKeysPostInsightList"), list(PostInsightObject), []);

const day = 86_400_000;

export const wheelCopy = replyCopy(storageKey("dBKeysWheelData"), WheelResponse, {
  since: storageKey("dBKeysWheelDataTimeStamp"),
  milliseconds: 120 * day,
});
/** Until when the wheel rests, by this device's clock. */
export const wheelRestsUntil = entry(storageKey("dBKeysDurationTimestamp"), integer);
