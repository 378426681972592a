import { createHash, createHmac, randomUUID, timingSafeEqual } from "node:crypto";
import type { Context, MiddlewareHandler } from "hono";
import { HTTPException } from "hono/http-exception";
import { keptSecret, mediaPort, pageSettings } from "../settings";
import type { Person, World } from "./world";

/** Who asks, in which network, and where this reader finds the media port. */
export interface Reader {
  world: World;
  /** Null for a guest. */
  person: Person | null;
  /** The sign-in that the token belongs to. */
  session: string;
  /** The one that the browser asks for. */
  language: Person["language"];
  media: string;
}

export type Member = Reader & { person: Person };

/** What is known of a call: `reachedAs` is the address by which the browser reached the app. */
export type Sample = { Bindings: { reachedAs: URL }; Variables: { reader: Reader } };
export type Call = Context<Sample>;

const secret = keptSecret("sample-token-secret");
const part = (value: object) => Buffer.from(JSON.stringify(value)).toString("base64url");
const sign = (text: string) => createHmac("sha256", secret).update(text).digest("base64url");

/** Signs a person in and gives the token. The new device hears only of what happens from now on. */
export function startSession(world: World, name: string): string {
  const id = randomUUID();
  const { firstMail } = world.session(id);
  for (const kind of ["app", "chat"] as const) firstMail[kind] = world.mailbox(kind, name).end;
  const claims = { sub: name, iat: Math.floor(Date.now() / 1000), jti: id };
  const body = `${part({ alg: "HS256", typ: "JWT" })}.${part(claims)}`;
  return `${body}.${sign(body)}`;
}

const equal = (a: string, b: string) =>
  a.length === b.length && timingSafeEqual(Buffer.from(a), Buffer.from(b));

function readToken(header: string | undefined): { sub: string; jti: string } | null {
  const [head, body, signature] = header?.replace(/^Bearer /, "").split(".") ?? [];
  if (!head || !body || !signature || !equal(signature, sign(`${head}.${body}`))) return null;
  return JSON.parse(Buffer.from(body, "base64url").toString());
}

export const identify =
  (worldAt: (hostname: string) => World): MiddlewareHandler<Sample> =>
  async (context, next) => {
    const { reachedAs } = context.env;
    // Names of its own lead only this machine to other networks: nobody else can ask for ever new ones.
    const nearest = context.req.header("x-forwarded-for")?.split(", ").at(-1) ?? "::1";
    const world = worldAt(/^(::1$|127\.)/.test(nearest) ? reachedAs.hostname : "");
    const token = readToken(context.req.header("authorization"));
    const ended = !token || world.endedSessions.has(token.jti);
    context.set("reader", {
      world,
      person: ended ? null : (world.people.get(token.sub) ?? null),
      session: token?.jti ?? "",
      language: context.req.header("accept-language")?.startsWith("en") ? "en" : "fa",
      media: `${reachedAs.protocol}//${reachedAs.hostname}:${mediaPort}`,
    });
    await next();
  };

/** Who asks; a guest is refused with 401, which signs the app out. */
export function member(context: Call): Member {
  const { reader } = context.var;
  return reader.person ? (reader as Member) : refuse(401, "Sign in first.");
}

export function refuse(status: 400 | 401 | 404 | 409 | 413 | 417 | 420 | 425 | 429, message: string): never {
  throw new HTTPException(status as 400, { message });
}

/** In bytes: ten films with their stills, and any other request. */
const [mostOfForm, mostOfText] = [310e6, 5e6];

/** Refuses what is too large before anything of it is read. */
export const bounded: MiddlewareHandler<Sample> = async (context, next) => {
  const isForm = context.req.header("content-type")?.startsWith("multipart/");
  const size = Number(context.req.header("content-length") ?? 0);
  if (size > (isForm ? mostOfForm : mostOfText)) refuse(413, "This is too large.");
  await next();
};

/** Refuses a person in a hurry: more than 60 acts of one kind in a minute. */
export function calm({ world, person }: Member, act: string): void {
  const key = `${act} ${person.name}`;
  const recent = (world.recentActs.get(key) ?? []).filter((at) => at > Date.now() - 60_000);
  if (recent.length >= 60) refuse(429, "Slow down.");
  world.recentActs.set(key, [...recent, Date.now()]);
}

/** What the server knows this device's network address by. It is the same after a restart, as the app keeps it. */
const addressHash = sign("address");

/** Every request is signed over its path, the address hash that it was given, and the time. */
export const signed: MiddlewareHandler<Sample> = async (context, next) => {
  const url = new URL(context.req.url);
  const bucket = Math.floor(Date.now() / pageSettings.signatureBucketMs);
  const found = context.req.header("x-puit");
  const valid = ["", addressHash].some((hash) =>
    [bucket, bucket - 1, bucket + 1].some((time) => {
      const text = url.pathname + url.search + hash + time;
      return createHash("sha256").update(text).digest("base64") === found;
    }),
  );
  // The push token is sent without the other headers.
  if (!valid && !url.pathname.endsWith("/auth/firebase_token")) refuse(400, "The signature doesn't fit.");
  await next();
  if (!context.req.header("cookie")) {
    context.header("set-cookie", `usrtr=${randomUUID()}; Path=/; HttpOnly`);
    context.header("x-phi", addressHash);
  }
};
