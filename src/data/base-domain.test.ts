/*
 * Checks which routing answers move `ApiUrl.base` and the calling code. Both are global state, so
 * they are put back after each test and no case sees the result of another.
 */
import { afterEach, beforeAll, expect, test } from "vitest";
import { ApiUrl } from "~/core/api-url";
import { connectToSampleNetwork } from "../../tests/network";
import { countryCodeServer, getBaseDomainFromServer } from "./base-domain";
import { startSession } from "./session";

const { base } = ApiUrl;
beforeAll(startSession);
afterEach(() => {
  ApiUrl.base = base;
  countryCodeServer.set("+98");
});

// In order: a trailing slash is dropped, a missing country falls back to "+98", and an answer
// without `androidDomain` or with one that is no URL changes nothing, not even the country.
test.each([
  [{ androidDomain: "https://api.example/", countryCode: "+1" }, "https://api.example", "+1"],
  [{ androidDomain: "https://api.example" }, "https://api.example", "+98"],
  [{ baseDomain: "https://ios.example", countryCode: "+1" }, base, "+98"],
  [{ androidDomain: "api", countryCode: "+1" }, base, "+98"],
])("after the answer %o requests go to %s, and numbers begin with %s", async (routing, address, code) => {
  connectToSampleNetwork(() => Response.json(routing));
  await getBaseDomainFromServer();
  expect([ApiUrl.base, countryCodeServer.value]).toEqual([address, code]);
});

test("the app's own server always names itself", async () => {
  connectToSampleNetwork();
  await getBaseDomainFromServer();
  expect(ApiUrl.base).toBe(base);
});
