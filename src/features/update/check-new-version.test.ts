import { beforeAll, expect, test } from "vitest";
import { offeredBuildNumber, offeredUpdateAt } from "~/data/account/account-values";
import { box, startSession } from "~/data/session/session";
import { isUpdateDue } from "./check-new-version";

beforeAll(startSession);

const week = 604_800_000;
const now = Date.UTC(2026, 0, 31);

test.each([
  ["the build that is installed", 10, null, false],
  ["a newer build", 12, null, true],
  ["a build that was put off a week ago", 12, { build: 12, at: now - week }, false],
  ["a build that was put off longer ago", 12, { build: 12, at: now - week - 1 }, true],
  ["a build newer than the one just put off", 13, { build: 12, at: now - 1 }, true],
])("%s", (_, published, answer, isDue) => {
  box().put(offeredBuildNumber, answer?.build ?? 0);
  box().put(offeredUpdateAt, answer?.at ?? 0);
  expect(isUpdateDue(published, 10, now)).toBe(isDue);
});
