import { ageOf } from "~/core/age";
import { type Outcome, succeeded } from "~/core/outcome";
import { api } from "~/core/server-address";
import { storageKey } from "~/core/storage-keys";
import { as, request } from "../http/request";
import { dateTime, type Infer, integer, list, record, text } from "../record";
import { box } from "../session/session";
import { entry } from "../store/box";

const count = integer.or(0);

const AmountByAction = record(
  { share: count.as("SHARE"), save: count.as("SAVE"), view: count.as("VIEW") },
  15,
);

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

export const KeptInsight = record({ storedAt: dateTime, postId: text, insightsPost: InsightsPost }, 14);
export type KeptInsight = Infer<typeof KeptInsight>;

const keptInsights = entry(storageKey("dBKeysPostInsightList"), list(KeptInsight), []);
const freshMs = 61_000;

/** How a post is seen. What came within the last minute is given again without asking. */
export async function loadInsights(postId: string): Promise<Outcome<InsightsPost>> {
  const now = new Date();
  const isFresh = ({ storedAt }: KeptInsight) => ageOf(storedAt) < freshMs;
  const fresh = box().get(keptInsights).filter(isFresh);
  const kept = fresh.findLast((insight) => insight.postId === postId)?.insightsPost;
  if (kept) return succeeded(kept);
  const loaded = await request({ url: api`content_metadata/get_insight/${postId}`, read: as(InsightsPost) });
  if (loaded.ok) {
    const insight = KeptInsight.create({ storedAt: now, postId, insightsPost: loaded.value });
    box().put(keptInsights, [...fresh, insight]);
  }
  return loaded;
}
