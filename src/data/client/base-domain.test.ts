import { afterEach, beforeAll, expect, test } from "vitest";
import { server } from "~/core/server-address";
import { connectToSampleNetwork } from "../../../tests/network";
import { startSession } from "../session/session";
import { countryCodeServer, getBaseDomainFromServer } from "./base-domain";

const { origin } = server;
let answer: object | null;

beforeAll(async () => {
  connectToSampleNetwork(() => (answer ? Response.json(answer) : undefined));
  await startSession();
});
afterEach(() => {
  server.origin = origin;
  countryCodeServer.set("+98");
});

test.each([
  [{ androidDomain: "https://api.example/", countryCode: "+1" }, "https://api.example", "+1"],
  [{ androidDomain: "https://api.example" }, "https://api.example", "+98"],
  [{ baseDomain: "https://ios.example", countryCode: "+1" }, origin, "+98"],
  [{ androidDomain: "api", countryCode: "+1" }, origin, "+98"],
])("after the answer %o requests go to %s, and numbers begin with %s", async (routing, address, code) => {
  answer = routing;
  await getBaseDomainFromServer();
  expect([server.origin, countryCodeServer.value]).toEqual([address, code]);
});

test("the app's own server always names itself", async () => {
  answer = null;
  countryCodeServer.set("");
  await getBaseDomainFromServer();
  expect([server.origin, countryCodeServer.value]).toEqual([origin, "+98"]);
});
