import { Hono } from "hono";
import { HTTPException } from "hono/http-exception";
import type { Upstream } from "../gateway";
import { identify, type Sample, signed } from "./access";
import { createMediaServer } from "./media-server";
import { activities } from "./routes/activities";
import { app as appRoutes } from "./routes/app";
import { chat } from "./routes/chat";
import { contacts } from "./routes/contacts";
import { creation } from "./routes/creation";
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
import { base } from "./views/links";

/** A sample network of its own, with the server of its media. */
export function createSampleServer(): Upstream & { media: Hono } {
  const world = settle();
  const worldAt = () => world;

  const app = new Hono<Sample>()
    .use(identify(worldAt))
    .use("/api/v1/*", signed)
    .route("/", appRoutes)
    .route("/", creation);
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
    media: createMediaServer(worldAt),
  };
}
