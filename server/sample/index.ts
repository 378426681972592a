import { Hono } from "hono";
import { HTTPException } from "hono/http-exception";
import type { Upstream } from "../gateway";
import { bounded, identify, type Sample, signed } from "./access";
import { addCompanion } from "./companion";
import { createMediaServer } from "./media-server";
import { activities } from "./routes/activities";
import { app as appRoutes } from "./routes/app";
import { chat } from "./routes/chat";
import { contacts } from "./routes/contacts";
import { creation } from "./routes/creation";
import { effects } from "./routes/effects";
import { feeds } from "./routes/feeds";
import { follows } from "./routes/follows";
import { pages } from "./routes/pages";
import { posts } from "./routes/posts";
import { products } from "./routes/products";
import { score } from "./routes/score";
import { search } from "./routes/search";
import { signIn } from "./routes/sign-in";
import { sounds } from "./routes/sounds";
import { state } from "./routes/state";
import { stories } from "./routes/stories";
import { tags } from "./routes/tags";
import { settle } from "./settle";
import { addCrowd } from "./settle/crowd";
import { base } from "./views/links";
import type { World } from "./world";

/** How many networks there may be beside the usual one, each of 7 MB. Where tests run side by side, some are quiet for long. */
const most = 50;

const testNetwork = (): World => Object.assign(settle(), { hasFaults: true });

/** The sample network, with the server of its media. A name such as t1.localhost has a network of its own, for a test. */
export function createSampleServer({ isLively = false } = {}): Upstream & { media: Hono } {
  const usual = settle();
  if (isLively) addCompanion(usual, "silkroad_sam");
  const others = new Map<string, World>();
  const worldAt = (hostname: string): World => {
    if (!hostname.endsWith(".localhost")) return usual;
    const world = others.get(hostname) ?? testNetwork();
    if (hostname === "crowd.localhost" && !others.has(hostname)) addCrowd(world, "sara");
    // Ever new names can't fill the memory: what was asked for longest ago goes.
    others.delete(hostname);
    others.set(hostname, world);
    if (others.size > most) others.delete([...others.keys()][0]!);
    return world;
  };

  const app = new Hono<Sample>()
    .use(bounded, identify(worldAt))
    .use("/api/v1/*", signed)
    .route("/", appRoutes)
    .route("/", creation)
    .route("/", effects);
  const features = [state, signIn, feeds, posts, pages, follows, tags, sounds, search, stories, chat];
  for (const feature of [...features, activities, contacts, score, products]) app.route("/api/v1", feature);
  app.notFound((context) => context.json({ message: "Not found." }, 404));
  app.onError((error, context) => {
    if (error instanceof HTTPException) return context.json({ message: error.message }, error.status);
    console.error(error);
    return context.json({ message: "The sample server failed." }, 500);
  });
  return {
    base,
    fetch: (request, reachedAs) => app.fetch(request, { reachedAs }),
    media: createMediaServer(),
  };
}
