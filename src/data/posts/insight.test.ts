import { afterEach, expect, test, vi } from "vitest";
import { connectToSampleNetwork } from "../../../tests/network";
import { startSession } from "../session/session";
import { loadInsights } from "./insight";

afterEach(() => void vi.useRealTimers());

test("insights are asked for at most once a minute, for each post", async () => {
  const asked: string[] = [];
  connectToSampleNetwork(({ url }) => {
    asked.push(url.split("/").at(-1)!);
    return Response.json({ amountByAction: { VIEW: asked.length } });
  });
  await startSession();
  const viewsAt = async (second: number, postId: string) => {
    vi.useFakeTimers({ now: second * 1000, toFake: ["Date"] });
    const insights = await loadInsights(postId);
    return insights.ok && insights.value.amountByAction?.view;
  };
  expect([await viewsAt(0, "1"), await viewsAt(30, "2"), await viewsAt(60, "1")]).toEqual([1, 2, 1]);
  expect([await viewsAt(61, "1"), await viewsAt(62, "2")]).toEqual([3, 2]);
  expect(asked).toEqual(["1", "2", "1"]);
});
