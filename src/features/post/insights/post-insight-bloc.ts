import { Bloc } from "~/core/bloc";
import { showToastTimeOut } from "~/core/toast";
import { postRepository } from "~/data/api/post-repository";
import { type InsightsPost, PostInsightObject } from "~/data/models/insight";
import { box } from "~/data/session";
import { storedPostInsights } from "~/data/store/score-store";

type PostInsightEvent = { type: "FetchPostInsight" };
export type PostInsightState =
  { type: "PostInsightLoading" | "PostInsightRetry" } | { type: "PostInsightLoaded"; insight: InsightsPost };

const freshMs = 61_000;

/** How a post is seen. What came within the last minute is shown again without asking. */
export class PostInsightBloc extends Bloc<PostInsightEvent, PostInsightState> {
  constructor(readonly postId: string) {
    super({ type: "PostInsightLoading" });
  }

  protected async *handle(): AsyncGenerator<PostInsightState> {
    const now = new Date();
    const isFresh = ({ storedAt }: PostInsightObject) => storedAt !== null && +now - +storedAt < freshMs;
    const fresh = box().get(storedPostInsights).filter(isFresh);
    const kept = fresh.findLast(({ postId }) => postId === this.postId)?.insightsPost;
    if (kept) {
      yield { type: "PostInsightLoaded", insight: kept };
      return;
    }
    if (this.state.type === "PostInsightRetry") yield { type: "PostInsightLoading" };
    const insight = await postRepository.getInsights(this.postId);
    if (!insight) {
      // What is shown stays.
      if (this.state.type === "PostInsightLoaded") showToastTimeOut();
      else yield { type: "PostInsightRetry" };
      return;
    }
    const entry = PostInsightObject.create({ storedAt: now, postId: this.postId, insightsPost: insight });
    box().put(storedPostInsights, [...fresh, entry]);
    yield { type: "PostInsightLoaded", insight };
  }
}
