import { createHash } from "node:crypto";
import { readFileSync } from "node:fs";
import type { Context } from "hono";
import { firstFrame } from "~/app/first-frame";
import { reachedAs } from "./gateway";
import { pageSettings } from "./settings";

/**
 * For all files of the app. The page is isolated, so that the media tools may use several threads; pictures of other
 * hosts still show.
 */
export const fileHeaders = {
  "Cross-Origin-Opener-Policy": "same-origin",
  "Cross-Origin-Embedder-Policy": "credentialless",
  "X-Content-Type-Options": "nosniff",
};

/** Puts the settings and the first frame into the page; "<" is escaped, so no setting can end the element. */
const complete = (html: string): string =>
  html
    .replace(
      /(<script type="application\/json" id="settings">)[^<]*/,
      (_, start) => start + JSON.stringify(pageSettings).replaceAll("<", "\\u003c"),
    )
    .replace("<!--first-frame-->", () => firstFrame);

/** What the page may load and run, should something foreign ever get into it. */
function contentPolicy(html: string, protocol: string): string {
  const scripts = [...html.matchAll(/<script>(.*?)<\/script>/gs)].map(
    ([, script]) => `'sha256-${createHash("sha256").update(script!).digest("base64")}'`,
  );
  // Media lie on many hosts. Where the page itself came over HTTP, on a developer's machine, theirs may do so too.
  const anywhere = `'self' ${protocol} blob: data:`;
  return [
    "default-src 'self'",
    `script-src 'self' 'wasm-unsafe-eval' ${scripts.join(" ")}`,
    "worker-src 'self' blob:",
    "style-src 'self' 'unsafe-inline'",
    "font-src 'self' data:",
    `img-src ${anywhere}`,
    `media-src ${anywhere}`,
    `connect-src ${anywhere}`,
    "object-src 'none'",
    "base-uri 'none'",
    "form-action 'self'",
    "frame-ancestors 'self'",
  ].join("; ");
}

/** Answers with the app's page, whatever the path. */
export function showPage(
  context: Context,
  client: string,
  status: 200 | 404 = 200,
): Response | Promise<Response> {
  const html = readFileSync(`${client}/index.html`, "utf8");
  return context.html(complete(html), status, {
    ...fileHeaders,
    "Content-Security-Policy": contentPolicy(html, reachedAs(context).protocol),
    "Referrer-Policy": "strict-origin-when-cross-origin",
    "Cache-Control": "no-cache",
  });
}
