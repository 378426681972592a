import { Notifier } from "~/core/notifier";
import { api, server } from "~/core/server-address";
import { os } from "~/platform/device";
import { as, request } from "../http/request";
import { record, text } from "../record";

/** The calling code in front of phone numbers. */
export const countryCodeServer = new Notifier("+98");

const Routing = record({ androidDomain: text, baseDomain: text, countryCode: text.or("+98") });

/** Asks the server for the address of the API, and for the country. Without a usable answer both stay. */
export async function getBaseDomainFromServer(): Promise<void> {
  const routing = await request({ url: api`routing`, read: as(Routing) });
  if (!routing.ok) return;
  const { androidDomain, baseDomain, countryCode } = routing.value;
  const domain = os === "ios" ? baseDomain : androidDomain;
  if (!domain || !URL.canParse(domain)) return;
  server.origin = new URL(domain).origin;
  countryCodeServer.set(countryCode);
}
