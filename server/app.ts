import { readFileSync } from "node:fs";
import { serveStatic } from "@hono/node-server/serve-static";
import { Hono } from "hono";
import { compress } from "hono/compress";
import { isPagePath } from "~/core/page-paths";
import { passOn, reachedAs, type Upstream } from "./gateway";
import { pageSettings } from "./settings";

/** Puts the settings into the page; "<" is escaped, so no value can end the element. */
const withSettings = (html: string): string =>
  html.replace(
    /(<script type="application\/json" id="settings">)[^<]*/,
    (_, start) => start + JSON.stringify(pageSettings).replaceAll("<", "\\u003c"),
  );

/** Isolates the page, so that the media tools may use several threads; pictures of other hosts still show. */
const isolation = {
  "Cross-Origin-Opener-Policy": "same-origin",
  "Cross-Origin-Embedder-Policy": "credentialless",
};

/** Serves the built app; everything that isn't the app's own goes to the upstream. */
export function createApp(upstream: Upstream, client = "dist/client"): Hono {
  const app = new Hono();
  const page = () => withSettings(readFileSync(`${client}/index.html`, "utf8"));
  app.get("*", (context, next) =>
    isPagePath(context.req.path)
      ? context.html(page(), 200, { ...isolation, "Cache-Control": "no-cache" })
      : next(),
  );
  // The service worker takes what other apps share. Without it there is nothing to do but to open the app.
  app.all("/share", (context) => context.redirect("/", 303));
  app.use(
    "*",
    serveStatic({
      root: client,
      precompressed: true,
      onFound: (path, context) => {
        const forever = path.includes("/built/");
        context.header("Cache-Control", forever ? "public, max-age=31536000, immutable" : "no-cache");
        for (const [name, value] of Object.entries(isolation)) context.header(name, value);
      },
    }),
  );
  // What the upstream compressed arrives here unpacked.
  app.use("*", compress());
  // The page reaches the API through this server alone, whatever address the upstream would give it.
  app.get("/api/v1/routing", async (context) => {
    const answer = await passOn(context, upstream);
    if (!answer.ok) return answer;
    const { origin } = reachedAs(context);
    const routing = { ...(await answer.json()), androidDomain: origin, baseDomain: origin };
    return new Response(JSON.stringify(routing), answer);
  });
  app.all("*", (context) => passOn(context, upstream));
  return app;
}
