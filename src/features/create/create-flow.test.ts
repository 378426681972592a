import { expect, test } from "vitest";
import { isPublicProfile } from "~/data/account/account-values";
import { box, startSession } from "~/data/session/session";
import { CreateFlow } from "./create-flow";

test("a post is private where its account was at any end of the making, unless its author decides otherwise", async () => {
  await startSession();
  box().put(isPublicProfile, false);
  const begunPrivate = new CreateFlow();
  box().put(isPublicProfile, true);
  const begunPublic = new CreateFlow();
  expect([begunPrivate, begunPublic].map(({ postDetails }) => postDetails.isPrivate)).toEqual([true, false]);

  box().put(isPublicProfile, false);
  expect(begunPublic.postDetails.isPrivate).toBe(true);
  begunPublic.details.set({ ...begunPublic.postDetails, isPrivate: false });
  expect(begunPublic.postDetails.isPrivate).toBe(false);
});
