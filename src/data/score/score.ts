import { storageKey } from "~/core/storage-keys";
import { isPersian } from "~/core/translations";
import { replyCopy } from "../http/reply-copies";
import { links } from "../links";
import { PageResponse } from "../people/page-lists";
import { anything, dateTime, type Infer, integer, list, real, record, text } from "../record";
import { entry } from "../store/box";
import { TranslatedName } from "../translated-name";

/** The score of one kind; `type` is the name of the `RewardType` that it belongs to. */
const ScoreDetail = record({ type: text, total: real, weekly: real, links }, 20);

const ScoreDetails = record({ content: list(ScoreDetail, { required: true }), links }, 21);

const RewardType = record({ item: text, itemI18n: TranslatedName, links }, 22);

const UserRewardType = record({ content: list(RewardType, { required: true }), links }, 26);

export const ScoreResponse = record(
  {
    username: text,
    score: real,
    scoreTotal: real,
    details: ScoreDetails,
    userRewardTypeI18n: UserRewardType,
  },
  23,
);
export type ScoreResponse = Infer<typeof ScoreResponse>;

/** What a kind of score is called. Its English name comes first, the Persian one second, whatever they say of themselves. */
export function rewardName({ userRewardTypeI18n }: ScoreResponse, type: string | null): string {
  const names = userRewardTypeI18n?.content.findLast(({ itemI18n }) => itemI18n?.name === type)?.itemI18n;
  return names?.translations[isPersian() ? 1 : 0]?.value ?? "";
}

/** The same score with what the wheel has just brought. */
export function withWheel(own: ScoreResponse, points: number): ScoreResponse {
  const more = (before: number | null) => (before ?? 0) + points;
  const content = (own.details?.content ?? []).map((row) =>
    row.type === "DAILY" ? { ...row, weekly: more(row.weekly), total: more(row.total) } : row,
  );
  return {
    ...own,
    score: more(own.score),
    scoreTotal: more(own.scoreTotal),
    details: own.details && { ...own.details, content },
  };
}

/** The last score reply and when it came. */
export const KeptScore = record({ storedAt: dateTime, scoreResponse: ScoreResponse }, 27);

/** The last reply of a reward list and when it came. */
export const KeptLeaders = record({ storedAt: dateTime, pageResponse: PageResponse }, 19);

/** When the lucky wheel was turned and until when it rests, by the server's clock. */
export const LastTurn = record({
  lastTurnTimestamp: integer,
  denyUntilTimestamp: integer,
  result: anything,
});
export type LastTurn = Infer<typeof LastTurn>;

/** The values of the wheel's slices in order. */
const WheelData = record({ items: list(real, { required: true }), status: text });

export const WheelResponse = record({ wheelData: WheelData, lastTurn: LastTurn }, undefined, { links });
export type WheelResponse = Infer<typeof WheelResponse>;

/** Replies that are shown again while they are fresh, each with the time at which it came. */
export const storedScore = entry(storageKey("dBKeysScore"), KeptScore);
export const storedWeekRewards = entry(storageKey("dBKeysWeekRewardList"), KeptLeaders);
export const storedAllRewards = entry(storageKey("dBKeysRewardList"), KeptLeaders);

const day = 86_400_000;

export const wheelCopy = replyCopy(storageKey("dBKeysWheelData"), WheelResponse, {
  since: storageKey("dBKeysWheelDataTimeStamp"),
  milliseconds: 120 * day,
});
/** Until when the wheel rests, by the server's clock. */
export const wheelRestsUntil = entry(storageKey("dBKeysDurationTimestamp"), integer, 0);
/** When a turn was sent that hasn't had its answer, by the server's clock. */
export const openTurn = entry(storageKey("openWheelTurn"), integer);
