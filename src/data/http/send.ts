import type { Outcome } from "~/core/outcome";
import { readAddress } from "~/core/server-address";
import { wait } from "~/core/wait";
import { type Session, session } from "../session/session";
import { getHeader, isApiOrigin, setCookie, setIPHash } from "./headers";
import { serverClock } from "./server-clock";

/** How long one attempt of a request may take; the bandwidth measurement sets it. */
export const requestTimeout = { milliseconds: 30_000 };
const uploadTimeoutMs = 180_000;

/**
 * Sends something that may have happened although its answer was lost: `ask` then finds out how it went, as far as that can
 * be told. Nobody waits for both longer than for one request; what is asked goes on behind.
 */
export async function sendOrAsk<Value>(
  send: () => Promise<Outcome<Value>>,
  ask: () => Promise<Outcome<Value> | undefined>,
): Promise<Outcome<Value>> {
  const begun = performance.now();
  const outcome = await send();
  if (outcome.ok || outcome.why !== "offline") return outcome;
  const left = begun + requestTimeout.milliseconds - performance.now();
  return (await Promise.race([ask(), wait(left / 1000)])) ?? outcome;
}

export class Reply {
  #body: string | undefined;
  #json: unknown;
  /** The session token that the request went out with. */
  token: string | null = null;
  /** Only the API's own server speaks of the session, its cookie and its hash. */
  isFromApi = false;

  constructor(
    readonly status: number,
    readonly headers: Headers,
    readonly bytes: ArrayBuffer,
    /** Where it came from: a redirection may have led elsewhere. */
    readonly address: string,
  ) {}

  get body(): string {
    this.#body ??= new TextDecoder().decode(this.bytes);
    return this.#body;
  }

  /** The decoded body; throws when it isn't JSON. */
  get json(): unknown {
    this.#json ??= JSON.parse(this.body);
    return this.#json;
  }
}

export type Method = "GET" | "POST" | "DELETE";
type Progress = (sent: number, total: number) => void;

export interface RequestOptions {
  body?: string | FormData | null;
  /** Milliseconds of one attempt. */
  timeout?: number;
  /** Two without it. */
  attempts?: 1 | 2;
  signal?: AbortSignal;
  /** An upload that reports its progress may take as long as it needs, but not stand still. */
  onSendProgress?: Progress;
}

async function exchange(url: URL, init: RequestInit): Promise<Reply> {
  const response = await fetch(url, init);
  return new Reply(response.status, response.headers, await response.arrayBuffer(), response.url);
}

/** Only the older request object tells how much of an upload has left the phone. */
function exchangeWithProgress(url: URL, init: RequestInit, onSendProgress: Progress): Promise<Reply> {
  return new Promise((resolve, reject) => {
    init.signal!.throwIfAborted();
    const request = new XMLHttpRequest();
    request.open(init.method!, url);
    request.responseType = "arraybuffer";
    for (const [name, value] of Object.entries(init.headers!)) request.setRequestHeader(name, value);
    let patience: ReturnType<typeof setTimeout>;
    const expectProgress = () => {
      clearTimeout(patience);
      patience = setTimeout(() => request.abort(), uploadTimeoutMs);
    };
    expectProgress();
    request.upload.onloadstart = request.upload.onprogress = (event) => {
      expectProgress();
      onSendProgress(event.loaded, event.total);
    };
    request.onloadend = () => clearTimeout(patience);
    request.onload = () => {
      const lines = request.getAllResponseHeaders().trim().split(/\r?\n/);
      const headers = new Headers(
        lines.filter(Boolean).map((line) => line.split(/: ?(.*)/, 2) as [string, string]),
      );
      resolve(new Reply(request.status, headers, request.response, request.responseURL));
    };
    request.onerror = () => reject(new TypeError("The upload failed."));
    request.onabort = request.onerror;
    init.signal!.addEventListener("abort", () => request.abort());
    request.send(init.body as FormData);
  });
}

async function attempt(
  method: Method,
  url: URL,
  owner: Session,
  options: RequestOptions,
): Promise<Reply | null> {
  const { body = null, timeout, signal, onSendProgress } = options;
  const token = owner.tokenValue;
  const headers = await getHeader(url, owner);
  // The browser writes the boundary of a form into its content type.
  if (body instanceof FormData) delete headers["Content-Type"];
  if (onSendProgress) headers.Accept = "*/*";
  const usual = body instanceof FormData ? uploadTimeoutMs : requestTimeout.milliseconds;
  const signals = [owner.ended];
  if (timeout || !onSendProgress) signals.push(AbortSignal.timeout(timeout ?? usual));
  if (signal) signals.push(signal);
  const givenUp = AbortSignal.any(signals);
  const init: RequestInit = { method, headers, body, signal: givenUp, credentials: "omit" };
  try {
    const reply = await (onSendProgress
      ? exchangeWithProgress(url, init, onSendProgress)
      : exchange(url, init));
    reply.token = token;
    reply.isFromApi = isApiOrigin(url) && isApiOrigin(new URL(reply.address || url));
    return givenUp.aborted ? null : reply;
  } catch {
    return null;
  }
}

/** How a reply begins. The file that measures the connection is large, and no text. */
const startOf = ({ bytes }: Reply): string => new TextDecoder().decode(bytes.slice(0, 100)).trimStart();

/** The API has no pages: one comes from somebody on the way, such as a network that wants to be signed in to first. */
const isPage = (reply: Reply): boolean => reply.isFromApi && startOf(reply).startsWith("<");

/** Whether a 200 is one of those that only say "not ready yet", which is no answer: an object with a "status" at its top. */
function postponed(reply: Reply): string | null {
  if (!startOf(reply).startsWith("{") || !reply.body.includes('"status"')) return null;
  try {
    const json = reply.json as { status?: unknown } | null;
    return json && !Array.isArray(json) && "status" in json ? String(json.status) : null;
  } catch {
    return null;
  }
}

/**
 * Sends a request, at most twice, with the app's headers and signature. A lost connection, a time-out, an
 * unreachable server and an answer for an account that is no longer active all give null. What a POST asks for may
 * already have happened: it goes out again only when the server said that it did nothing (429, 503).
 */
export async function send(
  method: Method,
  address: string,
  options: RequestOptions = {},
): Promise<Reply | null> {
  const owner = session();
  const url = readAddress(address);
  if (!url) return null;
  for (let tries = 1; ; tries++) {
    const { ahead } = serverClock;
    const leftAt = Date.now();
    const reply = await attempt(method, url, owner, options);
    if (!reply) return null;
    const { status } = reply;
    if (reply.isFromApi) serverClock.learn(reply.headers.get("date"), leftAt);
    // It was signed with a wrong time, and may have been refused for that alone.
    const wasWrong = Math.abs(serverClock.ahead - ahead) >= 60_000;
    if (tries === 1 && wasWrong && status >= 400 && status < 500) continue;
    if (reply.isFromApi) {
      setCookie(owner, reply.headers.get("x-app-set-cookie"));
      if (status === 200) setIPHash(owner, reply.headers.get("x-phi"));
    }
    // A gateway on the way had no answer either: nobody knows what the server has done.
    const answer = status === 502 || status === 504 ? null : reply;
    const isLast = tries >= (options.attempts ?? 2);
    if (status === 429 || status >= 500) {
      const mayHaveHappened = method === "POST" && status !== 429 && status !== 503;
      if (isLast || mayHaveHappened) return answer;
      await wait(tries + 1, owner.ended);
      continue;
    }
    if (status === 200 && isPage(reply)) return null;
    const state = status === 200 ? postponed(reply) : null;
    if (state === null) return reply;
    if (isLast || method === "POST") return null;
    if (state === "ok") await wait(method === "GET" ? tries + 1 : 2, owner.ended);
  }
}
