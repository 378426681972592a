import { dateTime, type Infer, integer, record, text } from "../record";

const count = integer.or(0);

export const AmountByAction = record(
  { share: count.as("SHARE"), save: count.as("SAVE"), view: count.as("VIEW") },
  15,
);
export type AmountByAction = Infer<typeof AmountByAction>;

/** Views by the place in the app. */
export const ViewByContext = record(
  {
    tag: count.as("TAG"),
    explore: count.as("EXPLORE"),
    similar: count.as("SIMILAR"),
    musicTag: count.as("MUSIC_TAG"),
    wall: count.as("WALL"),
    notImportant: count.as("NOT_IMPORTANT"),
    other: count.as("OTHER"),
  },
  16,
);
export type ViewByContext = Infer<typeof ViewByContext>;

/** Views by members and by guests. */
export const ViewByUser = record({ loggedIn: count.as("LOGGED_IN"), unknown: count.as("UNKNOWN") }, 17);
export type ViewByUser = Infer<typeof ViewByUser>;

/** How a post is seen, for its author. */
export const InsightsPost = record(
  { amountByAction: AmountByAction, viewByContext: ViewByContext, viewByUser: ViewByUser },
  18,
);
export type InsightsPost = Infer<typeof InsightsPost>;

export const PostInsightObject = record({ storedAt: dateTime, postId: text, insightsPost: InsightsPost }, 14);
export type PostInsightObject = Infer<typeof PostInsightObject>;
