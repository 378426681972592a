import { randomBytes, randomUUID } from "node:crypto";
import { existsSync, linkSync, mkdirSync, readFileSync, unlinkSync, writeFileSync } from "node:fs";

const env = process.env;

export const port = Number(env.PORT || 8080);
/** Sample pictures and clips have a port of their own, since two waiting requests hold connections to the first. */
export const mediaPort = Number(env.MEDIA_PORT || port + 1);
/** The real server, when there is one: scheme and host. */
export const apiBase = env.API_BASE?.replace(/\/+$/, "") ?? null;
/** Files of a certificate and its key. With both the server speaks HTTPS. */
export const tls =
  env.TLS_CERT && env.TLS_KEY ? { cert: readFileSync(env.TLS_CERT), key: readFileSync(env.TLS_KEY) } : null;

/** What the page is told with its HTML. The names are those of the page's own `Settings`. */
export const pageSettings = {
  signatureBucketMs: Number(env.SIGNATURE_BUCKET_MS ?? 300_000),
  // Only the sample network may have one that nobody else knows.
  chatNonce: env.CHAT_NONCE || (apiBase ? "" : keptSecret("chat-nonce")),
  chatKeySeparator: env.CHAT_KEY_SEPARATOR ?? "|",
  pushPublicKey: env.PUSH_PUBLIC_KEY ?? "",
  analyticsUrl: env.ANALYTICS_URL ?? "",
  attributionUrl: env.ATTRIBUTION_URL ?? "",
  attributionCodes: JSON.parse(env.ATTRIBUTION_CODES ?? "{}"),
  crashReportUrl: env.CRASH_REPORT_URL ?? "",
  websiteUrl: env.WEBSITE_URL ?? apiBase ?? "",
};

/** A random secret of this machine, kept so that tokens and chats outlive a restart. */
export function keptSecret(name: string): string {
  const file = `.cache/${name}`;
  if (!existsSync(file)) {
    mkdirSync(".cache", { recursive: true });
    const draft = `${file}.${randomUUID()}`;
    writeFileSync(draft, randomBytes(32).toString("base64"), { mode: 0o600 });
    // Several servers may start at once: the first secret counts, and nobody reads half of it.
    try {
      linkSync(draft, file);
    } catch (error) {
      if ((error as NodeJS.ErrnoException).code !== "EEXIST") throw error;
    }
    unlinkSync(draft);
  }
  return readFileSync(file, "utf8");
}
