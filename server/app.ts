import { serveStatic } from "@hono/node-server/serve-static";
import { Hono } from "hono";
import { compress } from "hono/compress";
import { isPagePath } from "~/core/page-paths";
import { limitUnmeasured, passOn, reachedAs, type Upstream } from "./gateway";
import { fileHeaders, showPage } from "./page";

/** Serves the built app; everything that isn't the app's own goes to the upstream. */
export function createApp(upstream: Upstream, client = "dist/client"): Hono {
  const app = new Hono();
  // What the upstream compressed arrives here unpacked.
  app.use("*", compress());
  app.get("*", (context, next) => (isPagePath(context.req.path) ? showPage(context, client) : next()));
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
        for (const [name, value] of Object.entries(fileHeaders)) context.header(name, value);
      },
    }),
  );
  app.use("*", limitUnmeasured);
  // The page reaches the API through this server alone, whatever address the upstream would give it.
  app.get("/api/v1/routing", async (context) => {
    const answer = await passOn(context, upstream);
    if (!answer.ok) return answer;
    const { origin } = reachedAs(context);
    const routing = { ...(await answer.json()), androidDomain: origin, baseDomain: origin };
    return new Response(JSON.stringify(routing), answer);
  });
  app.all("*", async (context) => {
    const answer = await passOn(context, upstream);
    const isNavigation = context.req.method === "GET" && context.req.header("accept")?.includes("text/html");
    if (answer.status !== 404 || !isNavigation) return answer;
    // An address that nobody knows leads into the app.
    await answer.body?.cancel();
    return showPage(context, client, 404);
  });
  return app;
}
