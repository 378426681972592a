import { digest } from "~/core/digest";
import { server } from "~/core/server-address";
import { storageKey } from "~/core/storage-keys";
import { language } from "~/core/translations";
import { appVersion, installSource, os } from "~/platform/device";
import { settings } from "~/platform/settings";
import { text } from "../record";
import { type Session, session } from "../session/session";
import { entry } from "../store/box";
import { serverClock } from "./server-clock";

const cookie = { ...entry(storageKey("cookie"), text), secret: true };
/** What the server knows this device's network address by; the signature mixes it in. */
const ipHash = entry(storageKey("dbKeyIpHash"), text, "");

export const hasCookie = (): boolean => session().box.has(cookie);

/** Keeps the session cookie of a "set-cookie" value. */
export function setCookie(owner: Session, header: string | null): void {
  const value = header?.split(";")[0]?.trim().slice("usrtr=".length);
  if (value && value !== owner.box.get(cookie)) owner.box.put(cookie, value);
}

export function setIPHash(owner: Session, value: string | null): void {
  if (value && value !== owner.box.get(ipHash)) owner.box.put(ipHash, value);
}

/** Token, cookie and signature are for the server of the API alone, whatever address a reply names. */
export const isApiOrigin = (url: URL): boolean => url.origin === server.origin;

async function signature(url: URL, owner: Session, now: number): Promise<string> {
  const bucket = Math.floor(now / settings.signatureBucketMs);
  const signed = url.pathname + url.search + owner.box.get(ipHash) + bucket;
  return btoa(String.fromCharCode(...(await digest("SHA-256", signed))));
}

export async function getHeader(url: URL, owner: Session): Promise<Record<string, string>> {
  const accept = { Accept: "application/json;charset=utf-8" };
  if (!isApiOrigin(url)) return accept;
  const now = serverClock.now();
  const stored = owner.box.get(cookie);
  return {
    "Content-Type": "application/json",
    ...accept,
    "Accept-Language": language.value,
    authorization: owner.tokenValue ? `Bearer ${owner.tokenValue}` : "",
    // A page can't send "cookie": the server that serves the app turns this into one.
    ...(stored === null ? {} : { "x-app-cookie": `usrtr=${stored}` }),
    "x-timestamp": String(now),
    "x-version": `${appVersion} , ${os === "ios" ? "IOS" : "Android"} ,${installSource}`,
    "x-puit": await signature(url, owner, now),
  };
}
