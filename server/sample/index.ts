import { Hono } from "hono";
import { HTTPException } from "hono/http-exception";
import type { Upstream } from "../gateway";
import { signed } from "./access";
import { posts } from "./routes/posts";
import { signIn } from "./routes/sign-in";
import { base } from "./views";
import { world } from "./world";

export function createSampleServer(): Upstream {
  for (const [index, name] of ["sara", "omid"].entries()) {
    const mobile = `+98912000000${index + 1}`;
    world.people.set(name, { name, title: name, info: "", mobile, avatar: null, isPublic: true });
    world.posts.push({
      id: `${index + 1}`,
      author: name,
      title: `Hello from ${name}`,
      createdAt: Date.now(),
      likes: new Map(),
    });
  }
  const app = new Hono();
  app.use("/api/v1/*", signed);
  app.route("/api/v1", signIn).route("/api/v1", posts);
  app.get("/api/v1/routing", (context) =>
    context.json({ androidDomain: base, baseDomain: base, countryCode: "+98" }),
  );
  app.notFound((context) => context.json({ message: "Not found." }, 404));
  app.onError((error, context) => {
    if (error instanceof HTTPException) return context.json({ message: error.message }, error.status);
    console.error(error);
    return context.json({ message: "The sample server failed." }, 500);
  });
  return { base, fetch: (request) => app.fetch(request) };
}
