import { expect, test, vi } from "vitest";
import { postRepository } from "~/data/api/post-repository";
import { InsightsPost } from "~/data/models/insight";
import { startSession } from "~/data/session";
import { PostInsightBloc } from "./post-insight-bloc";

test("insights are asked for at most once a minute, and stay when they can't be had anew", async () => {
  await startSession();
  const getInsights = vi.spyOn(postRepository, "getInsights").mockResolvedValue(InsightsPost.create({}));
  const bloc = new PostInsightBloc("1");
  const fetchAt = async (second: number) => {
    vi.useFakeTimers({ now: second * 1000, toFake: ["Date"] });
    bloc.add({ type: "FetchPostInsight" });
    await new Promise((resolve) => setTimeout(resolve));
    return [getInsights.mock.calls.length, bloc.state.type];
  };
  expect(await fetchAt(0)).toEqual([1, "PostInsightLoaded"]);
  expect(await fetchAt(60)).toEqual([1, "PostInsightLoaded"]);
  getInsights.mockResolvedValue(null);
  expect(await fetchAt(61)).toEqual([2, "PostInsightLoaded"]);
});
