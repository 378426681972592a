import type { Context } from "hono";

/** Where the app's requests end: a real server or the sample one. */
export interface Upstream {
  /** The address that its replies name as their own. */
  base: string;
  /** `reachedAs` is the address by which the browser reached this server. */
  fetch(request: Request, reachedAs: URL): Response | Promise<Response>;
}

export const realServer = (base: string): Upstream => ({ base, fetch: (request) => fetch(request) });

const passedOn = /^(accept|authorization|content-type|range|x-(?!app-).*)$/;
const keptBack = ["content-encoding", "content-length", "transfer-encoding", "connection", "set-cookie"];

/** The address by which the browser reached this server. A proxy in front of it may speak HTTPS for it. */
export function reachedAs({ req }: Context): URL {
  const address = new URL(req.url);
  if (req.header("x-forwarded-proto") === "https") address.protocol = "https:";
  return address;
}

/**
 * Passes a request on and its answer back. A page can neither read "set-cookie" nor send "cookie", so both travel
 * under other names between page and server. Links in an answer lead to this server again.
 */
export async function passOn(context: Context, upstream: Upstream): Promise<Response> {
  const { raw } = context.req;
  const own = reachedAs(context);
  const headers = new Headers([...raw.headers].filter(([name]) => passedOn.test(name)));
  const cookie = raw.headers.get("x-app-cookie");
  if (cookie) headers.set("cookie", cookie);

  const request = new Request(upstream.base + own.pathname + own.search, {
    method: raw.method,
    headers,
    body: raw.body,
    signal: raw.signal,
    redirect: "manual",
    ...(raw.body ? { duplex: "half" } : {}),
  } as RequestInit);
  let answer: Response;
  try {
    answer = await upstream.fetch(request, own);
  } catch {
    return context.json({ message: "The server can't be reached." }, 502);
  }

  const answered = new Headers(answer.headers);
  for (const name of keptBack) answered.delete(name);
  const setCookie = answer.headers.getSetCookie()[0];
  if (setCookie) answered.set("x-app-set-cookie", setCookie);
  const isJson = answer.headers.get("content-type")?.includes("json");
  const body = isJson ? (await answer.text()).replaceAll(upstream.base, own.origin) : answer.body;
  return new Response(body, { status: answer.status, headers: answered });
}
