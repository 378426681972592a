import type { HttpBindings } from "@hono/node-server";
import type { Context, MiddlewareHandler } from "hono";
import { bodyLimit } from "hono/body-limit";

/** Where the app's requests end: a real server or the sample one. */
export interface Upstream {
  /** The address that its replies name as their own. */
  base: string;
  /** `reachedAs` is the address by which the browser reached this server. */
  fetch(request: Request, reachedAs: URL): Response | Promise<Response>;
}

export const realServer = (base: string): Upstream => ({ base, fetch: (request) => fetch(request) });

const named = (...names: string[]): ReadonlySet<string> => new Set(names);
/** What goes along both ways. All else is for one connection alone, or would steer the other side. */
const requestHeaders = named(
  "accept",
  "accept-language",
  "authorization",
  "content-length",
  "content-type",
  "if-modified-since",
  "if-none-match",
  "if-range",
  "range",
  "x-puit",
  "x-timestamp",
  "x-version",
);
const answerHeaders = named(
  "accept-ranges",
  "cache-control",
  "content-disposition",
  "content-range",
  "content-type",
  "date",
  "etag",
  "expires",
  "last-modified",
  "location",
  "retry-after",
  "x-phi",
  "x-rts",
  "x-sts",
);

const pick = (headers: Headers, names: ReadonlySet<string>): Headers =>
  new Headers([...headers].filter(([name]) => names.has(name)));

/** Whatever the upstream serves, a user's page or drawing too: none of it runs as a part of the app. */
const harmless = {
  "Content-Security-Policy": "sandbox allow-same-origin",
  "X-Content-Type-Options": "nosniff",
};

/** The address by which the browser reached this server. A proxy in front of it may speak HTTPS for it. */
export function reachedAs({ req }: Context): URL {
  const address = new URL(req.url);
  if (req.header("x-forwarded-proto") === "https") address.protocol = "https:";
  return address;
}

/** The addresses that a request came by, as far as known: the last is what this server saw itself. */
function forwardedFor({ env, req }: Context<{ Bindings: Partial<HttpBindings> }>): string | null {
  const nearest = env?.incoming?.socket.remoteAddress?.replace("::ffff:", "");
  return [req.header("x-forwarded-for"), nearest].filter(Boolean).join(", ") || null;
}

/** Bodies whose length isn't known beforehand are read first, so they may not be long. The app always names the length. */
export const limitUnmeasured: MiddlewareHandler = (context, next) =>
  context.req.header("content-length") ? next() : bodyLimit({ maxSize: 1_000_000 })(context, next);

/** What the upstream gets of the request's headers. */
function headersToSend(context: Context): Headers {
  const { headers } = context.req.raw;
  const sent = pick(headers, requestHeaders);
  const cookie = headers.get("x-app-cookie");
  if (cookie) sent.set("cookie", cookie);
  const addresses = forwardedFor(context);
  if (addresses) sent.set("x-forwarded-for", addresses);
  return sent;
}

/** Reads the text of an answer byte by byte, since it may have any charset. */
async function changeText(answer: Response, change: (text: string) => string): Promise<BodyInit> {
  const text = Buffer.from(await answer.arrayBuffer()).toString("latin1");
  return Buffer.from(change(text), "latin1");
}

/**
 * Passes a request on and its answer back. A page can neither read "set-cookie" nor send "cookie", so both travel
 * under other names between page and server. Links in an answer lead to this server again.
 */
export async function passOn(context: Context, upstream: Upstream): Promise<Response> {
  const { raw } = context.req;
  const own = reachedAs(context);
  // Addresses at other ports of the same host aren't the upstream's.
  const upstreamAddress = new RegExp(`${upstream.base.replace(/[.[\]]/g, "\\$&")}(?![\\w:-]|\\.\\w)`, "g");
  const toOwnAddresses = (text: string) => text.replace(upstreamAddress, own.origin);
  try {
    const request = new Request(upstream.base + own.pathname + own.search, {
      method: raw.method,
      headers: headersToSend(context),
      // Many servers refuse a body without its length.
      body: raw.headers.has("content-length") ? raw.body : raw.body && (await raw.arrayBuffer()),
      signal: raw.signal,
      redirect: "manual",
      duplex: "half",
    } as RequestInit);
    const answer = await upstream.fetch(request, own);
    const headers = pick(answer.headers, answerHeaders);
    for (const [name, value] of Object.entries(harmless)) headers.set(name, value);
    const setCookie = answer.headers.getSetCookie()[0];
    if (setCookie) headers.set("x-app-set-cookie", setCookie);
    const location = headers.get("location");
    if (location) headers.set("location", toOwnAddresses(location));
    // A link may also come as a plain text.
    const isText = /json|text\/plain/.test(headers.get("content-type") ?? "");
    // What came compressed has been unpacked on the way.
    const length = answer.headers.has("content-encoding") ? null : answer.headers.get("content-length");
    if (length && !isText) headers.set("content-length", length);
    const body = answer.body && isText ? await changeText(answer, toOwnAddresses) : answer.body;
    return new Response(body, { status: answer.status, headers });
  } catch (error) {
    if (!raw.signal.aborted) console.error("No answer from the API:", (error as Error).cause ?? error);
    return context.json({ message: "The server can't be reached." }, 502);
  }
}
