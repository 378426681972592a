import { anything, dateTime, type Infer, integer, list, real, record, text } from "../record";
import { links } from "./links";
import { PageResponse } from "./page-lists";
import { TopicI18n } from "./translated-name";

/** The score of one kind; `type` is the name of the `RewardType` that it belongs to. */
export const DetailContent = record({ type: text, total: real, weekly: real, links }, 20);
export type DetailContent = Infer<typeof DetailContent>;

export const DetailScore = record({ content: list(DetailContent, { onBadElement: "fail" }), links }, 21);

export const RewardType = record({ item: text, itemI18n: TopicI18n, links }, 22);
export type RewardType = Infer<typeof RewardType>;

export const UserRewardType = record({ content: list(RewardType, { onBadElement: "fail" }), links }, 26);

export const ScoreResponse = record(
  {
    username: text,
    score: real,
    scoreTotal: real,
    details: DetailScore,
    userRewardTypeI18n: UserRewardType,
  },
  23,
);
export type ScoreResponse = Infer<typeof ScoreResponse>;

/** The last score reply and when it came. */
export const ScoreModel = record({ storedAt: dateTime, scoreResponse: ScoreResponse }, 27);
export type ScoreModel = Infer<typeof ScoreModel>;

/** The last reply of a reward list and when it came. */
export const RewardObject = record({ storedAt: dateTime, pageResponse: PageResponse }, 19);
export type RewardObject = Infer<typeof RewardObject>;

/** When the lucky wheel was turned and until when it rests, by the server's clock. */
export const LastTurn = record({
  lastTurnTimestamp: integer,
  denyUntilTimestamp: integer,
  result: anything,
});
export type LastTurn = Infer<typeof LastTurn>;

/** The values of the wheel's slices in order. */
export const WheelData = record({ items: list(real, { onBadElement: "fail" }), status: text });
export type WheelData = Infer<typeof WheelData>;

export const WheelResponse = record({ wheelData: WheelData }, undefined, { lastTurn: LastTurn, links });
export type WheelResponse = Infer<typeof WheelResponse>;
