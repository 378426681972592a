import { randomUUID } from "node:crypto";
import { Hono } from "hono";
import { body, member, refuse, textOf } from "../access";
import { postView } from "../views";
import { world } from "../world";

const findPost = (id: string) =>
  world.posts.find((post) => post.id === id) ?? refuse(404, "There is no such post.");

export const posts = new Hono()
  .get("/me/feed", (context) => {
    member(context);
    const content = world.posts.map((post) => postView(post, world.people.get(post.author)!));
    return context.json({ contentMetadataResources: { content, links: [] }, links: [] });
  })
  .post("/me/like/:page/:post", async (context) => {
    const { name } = member(context);
    await body(context);
    const post = findPost(context.req.param("post"));
    const uuid = post.likes.get(name) ?? randomUUID();
    post.likes.set(name, uuid);
    return context.json({ id: post.id, creationTimestampUuid: uuid, followStatus: 0 });
  })
  .post("/me/unlike", async (context) => {
    const { name } = member(context);
    const post = findPost(textOf(await body(context), "id"));
    if (!post.likes.delete(name)) refuse(404, "This post wasn't liked.");
    return context.json({ id: post.id });
  });
