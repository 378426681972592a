import { createHash, createHmac, randomUUID, timingSafeEqual } from "node:crypto";
import type { Context, MiddlewareHandler } from "hono";
import { HTTPException } from "hono/http-exception";
import { keptSecret, pageSettings } from "../settings";
import { type Person, world } from "./world";

const secret = keptSecret("sample-token-secret");
const part = (value: object) => Buffer.from(JSON.stringify(value)).toString("base64url");
const sign = (text: string) => createHmac("sha256", secret).update(text).digest("base64url");

export function issueToken(userName: string): string {
  const body = `${part({ alg: "HS256", typ: "JWT" })}.${part({ sub: userName, iat: Math.floor(Date.now() / 1000) })}`;
  return `${body}.${sign(body)}`;
}

const equal = (a: string, b: string) =>
  a.length === b.length && timingSafeEqual(Buffer.from(a), Buffer.from(b));

function bearer(context: Context): Person | null {
  const token = context.req.header("authorization")?.replace(/^Bearer /, "") ?? "";
  const [head, body, signature] = token.split(".");
  if (!head || !body || !signature || !equal(signature, sign(`${head}.${body}`))) return null;
  return world.people.get(JSON.parse(Buffer.from(body, "base64url").toString()).sub) ?? null;
}

/** Who asks, or null for a guest. */
export const viewer = (context: Context): Person | null => bearer(context);

/** Who asks; a guest is refused with 401, which signs the app out. */
export function member(context: Context): Person {
  const person = bearer(context);
  if (!person) throw new HTTPException(401, { message: "Sign in first." });
  return person;
}

export function refuse(status: 400 | 404 | 409 | 417 | 420 | 421 | 429, message: string): never {
  throw new HTTPException(status as 400, { message });
}

/** The body of a request, which must be a JSON object. */
export async function body(context: Context): Promise<Record<string, unknown>> {
  const json = await context.req.json().catch(() => null);
  if (typeof json !== "object" || json === null || Array.isArray(json))
    refuse(400, "The body must be an object.");
  return json;
}

export function textOf(values: Record<string, unknown>, key: string): string {
  const value = values[key];
  return typeof value === "string" ? value : refuse(400, `"${key}" must be a text.`);
}

const issuedHashes = new Set([""]);

/** Every request is signed over its path, the address hash that it was given, and the time. */
export const signed: MiddlewareHandler = async (context, next) => {
  const url = new URL(context.req.url);
  const bucket = Math.floor(Date.now() / pageSettings.signatureBucketMs);
  const found = context.req.header("x-puit") ?? "";
  const valid = [...issuedHashes].some((hash) =>
    [bucket, bucket - 1, bucket + 1].some((time) => {
      const text = url.pathname + url.search + hash + time;
      return createHash("sha256").update(text).digest("base64") === found;
    }),
  );
  if (!valid) return context.json({ message: "The signature doesn't fit." }, 400);
  await next();
  if (!context.req.header("cookie")) {
    const hash = randomUUID();
    if (issuedHashes.size > 1000) issuedHashes.delete([...issuedHashes][1]!);
    issuedHashes.add(hash);
    context.header("set-cookie", `usrtr=${randomUUID()}; Path=/; HttpOnly`);
    context.header("x-phi", hash);
  }
};
