import { ApiUrl } from "~/core/api-url";
import { Notifier } from "~/core/notifier";
import { isOnline, os } from "~/platform/device";
import { as, request } from "./http/request";
import { record, text } from "./record";

/** The calling code in front of phone numbers. */
export const countryCodeServer = new Notifier("+98");

const Routing = record({ androidDomain: text, baseDomain: text, countryCode: text.or("+98") });

/** Asks the server for the address of the API, and for the country. Without a usable answer both stay. */
export async function getBaseDomainFromServer(): Promise<void> {
  if (!isOnline()) return;
  const routing = await request({
    url: ApiUrl.routing(),
    reportStatus: "never",
    storeCookie: "never",
    read: as(Routing),
  });
  const domain = os === "ios" ? routing?.baseDomain : routing?.androidDomain;
  if (!routing || !domain || !URL.canParse(domain)) return;
  ApiUrl.base = new URL(domain).origin;
  countryCodeServer.set(routing.countryCode);
}
