/*
 * Covers the life of a single post: showing it, liking, commenting, saving, reporting, publishing,
 * reposting and deleting. Nearly every handler fetches the post with findPost or ownPost first, so
 * that a refusal comes before any change. Then it changes the shared world, tells the member's app
 * and answers with a view of the result. Likes, saves and reports are relations keyed by post id,
 * while comments lie in the post itself; deleting therefore has to clear the relations separately.
 */
import { Hono } from "hono";
import { calm, member, type Reader, refuse, type Sample } from "../access";
import { addComment, addLike, addPost } from "../acts";
import { tell } from "../events";
import { body, checkPlace, choiceOf, form, textOf, wordsOf } from "../input";
import { newPost, newRepost } from "../new-post";
import { page } from "../paging";
import { nameSongs } from "../recognition";
import { day, findPost, isOpen, repostsOf } from "../rules";
import { uploadedMedia } from "../uploads";
import { wrapped } from "../views/links";
import { pageView } from "../views/page";
import { commentView, dynamicView, postView } from "../views/post";
import type { Post } from "../world";
import { interaction } from "./state";

/** A post that the reader may change. */
function ownPost(reader: Reader, id: string): Post {
  // The reader may be a guest without a person. Then the right side is undefined, which equals no
  // author, and the guest is refused.
  const post = findPost(reader, id);
  return post.author === reader.person?.name ? post : refuse(400, "This is another page's post.");
}

/**
 * Just the two words are taken: "true" gives true and "false" gives false, while a missing field,
 * "1" or "" is refused with 400. So a forgotten privacy flag can't silently publish a post.
 */
const isYes = (value: unknown): boolean =>
  value === "true" || (value !== "false" && refuse(400, "A flag is true or false."));

export const posts = new Hono<Sample>()
  .get("/content_metadata/get_metadata/:post", (context) => {
    const { reader } = context.var;
    const post = findPost(reader, context.req.param("post"));
    // The view is counted before the answer is built. Reading the likes, reposts or comments
    // through the routes below counts nothing.
    post.views += 1;
    return context.json({ contentMetadataResource: postView(reader, post), links: [] });
  })
  .get("/content_metadata/get_metadata/dynamic/likes/:post", (context) => {
    const { reader } = context.var;
    const { id } = findPost(reader, context.req.param("post"));
    const { items, links } = page(context, reader.world.likes.to(id), ({ actor }) => actor);
    const content = items.map(({ actor }) => ({
      page: pageView(reader, actor),
      links: [],
    }));
    return context.json({ likes: wrapped(content), links });
  })
  .get("/content_metadata/get_metadata/dynamic/reposts/:post", (context) => {
    const { reader } = context.var;
    const post = findPost(reader, context.req.param("post"));
    const { items, links } = page(context, repostsOf(reader, post), ({ id }) => id);
    // The inner `post` is a repost and hides the outer one, which is the post that was asked
    // about. The repost's own id serves as its uuid.
    const content = items.map((post) => ({
      page: pageView(reader, post.author),
      creationTimestampUuid: post.id,
      dynamicMetadata: dynamicView(reader, post),
      links: [],
    }));
    return context.json({ reposts: wrapped(content), links });
  })
  .get("/content_metadata/get_metadata/dynamic/comments/:post", (context) => {
    const { reader } = context.var;
    const post = findPost(reader, context.req.param("post"));
    const { items, links } = page(context, post.comments, ({ uuid }) => uuid);
    return context.json({ comments: wrapped(items.map((comment) => commentView(reader, comment))), links });
  })
  .get("/content_metadata/get_insight/:post", (context) => {
    const reader = member(context);
    const post = ownPost(reader, context.req.param("post"));
    // The insight isn't measured by place; it is worked out from the number of views with fixed
    // shares, each rounded to a whole number.
    const part = (share: number) => Math.round(post.views * share);
    const shares = {
      TAG: 0.08,
      EXPLORE: 0.31,
      SIMILAR: 0.06,
      MUSIC_TAG: 0.03,
      NOT_IMPORTANT: 0.02,
      OTHER: 0.05,
    };
    const byContext = Object.entries(shares).map(([place, share]) => [place, part(share)] as const);
    // The shares add up to 0.55, and WALL gets what is left. With 200 views the places get 16, 62,
    // 12, 6, 4 and 10, together 110, so WALL is 90. Subtracting, instead of a share of its own,
    // makes the sum equal the views in spite of rounding.
    const elsewhere = byContext.reduce((sum, [, views]) => sum + views, 0);
    // The two kinds of user are split the same way: of 200 views 160 are LOGGED_IN, and UNKNOWN is
    // the remaining 40.
    return context.json({
      amountByAction: {
        VIEW: post.views,
        SHARE: post.shares,
        SAVE: reader.world.savedPosts.countTo(post.id),
      },
      viewByContext: { ...Object.fromEntries(byContext), WALL: post.views - elsewhere },
      viewByUser: { LOGGED_IN: part(0.8), UNKNOWN: post.views - part(0.8) },
    });
  })

  .post("/me/like/:page/:post", async (context) => {
    const reader = member(context);
    checkPlace(await body(context));
    calm(reader, "like");
    const post = findPost(reader, context.req.param("post"));
    // The address names both the page and the post, and they have to belong together; a right post
    // id under another page is a 404.
    if (post.author !== context.req.param("page")) refuse(404, "This page has no such post.");
    const like = addLike(reader.world, reader.person, post);
    tell(context, "app", reader.person.name, "po.newLike", {
      postId: post.id,
      creationTimestampUuid: like.uuid,
    });
    return context.json(interaction(like));
  })
  .post("/me/unlike", async (context) => {
    const reader = member(context);
    const values = await body(context);
    const [id, uuid] = [textOf(values, "id"), textOf(values, "creationTimestampUuid")];
    // The post isn't looked up, so a like can be taken back even when the post is no longer open
    // to the member.
    if (!reader.world.likes.remove(reader.person.name, id, uuid)) refuse(404, "There is no such like.");
    tell(context, "app", reader.person.name, "po.removeLike", { postId: id, creationTimestampUuid: uuid });
    return context.json({ id });
  })

  .post("/me/comment", async (context) => {
    const reader = member(context);
    const values = await body(context);
    checkPlace(values);
    calm(reader, "comment");
    const post = findPost(reader, textOf(values, "postId"));
    // The refusals all come before addComment, so a comment with a wrong page, or on a post that
    // takes none, leaves no trace.
    if (post.author !== textOf(values, "pageId")) refuse(404, "This page has no such post.");
    if (post.preventComment) refuse(400, "Comments are off.");
    const text = wordsOf(values, "commentBody");
    const comment = addComment(reader.person, post, text);
    tell(context, "app", reader.person.name, "po.newComment", {
      postId: post.id,
      body: text,
      creationTimestamp: comment.at,
      creationTimestampUuid: comment.uuid,
    });
    return context.json(commentView(reader, comment));
  })
  .post("/me/uncomment", async (context) => {
    const reader = member(context);
    const values = await body(context);
    const post = findPost(reader, textOf(values, "id"));
    const uuid = textOf(values, "creationTimestampUuid");
    // The comment is sought within the named post, so its uuid together with another post's id
    // finds nothing.
    const comment = post.comments.find((known) => known.uuid === uuid);
    if (!comment) refuse(404, "There is no such comment.");
    const { name } = reader.person;
    // Two people may remove a comment: whoever wrote it and whoever owns the post.
    if (comment.author !== name && post.author !== name) refuse(400, "This is another page's comment.");
    post.comments = post.comments.filter((known) => known !== comment);
    tell(context, "app", name, "po.removeComment", { postId: post.id, creationTimestampUuid: uuid });
    // The id in the answer is the post's, not the comment's.
    return context.json({ id: post.id });
  })

  .post("/me/add_saved_post", async (context) => {
    const reader = member(context);
    const values = await body(context);
    checkPlace(values);
    const post = findPost(reader, textOf(values, "postId"));
    const saved = reader.world.savedPosts.add(reader.person.name, post.id);
    tell(context, "app", reader.person.name, "po.newSaved", {
      postId: post.id,
      creationTimestampUuid: saved.uuid,
    });
    return context.json(interaction(saved));
  })
  .post("/me/remove_saved_post", async (context) => {
    const reader = member(context);
    const values = await body(context);
    const [id, uuid] = [textOf(values, "postId"), textOf(values, "creationTimestampUuid")];
    // As with unlike, the save alone is looked for. A post that has been closed to the member
    // since can still be taken off the list.
    if (!reader.world.savedPosts.remove(reader.person.name, id, uuid)) refuse(404, "This post isn't saved.");
    tell(context, "app", reader.person.name, "po.removeSaved", { postId: id, creationTimestampUuid: uuid });
    return context.json({ id });
  })
  .get("/me/get_saved_posts", (context) => {
    const reader = member(context);
    // Saves stay when a post is closed to the member; such posts are left out here and come back
    // once they are open again. The `!` holds because deleting a post forgets its saves too.
    const saved = reader.world.savedPosts
      .from(reader.person.name)
      .map(({ object }) => reader.world.posts.get(object)!)
      .filter((post) => isOpen(reader, post));
    const { items, links } = page(context, saved, ({ id }) => id);
    return context.json({
      savedContentMetadataResources: wrapped(items.map((post) => postView(reader, post))),
      links,
    });
  })
  .post("/me/report_post", async (context) => {
    const reader = member(context);
    const values = await body(context);
    checkPlace(values);
    choiceOf(values, "category", 8);
    textOf(values, "description");
    reader.world.reports.add(reader.person.name, findPost(reader, textOf(values, "postId")).id);
    return context.json({ message: "Reported." });
  })

  .post("/me/new_post", async (context) => {
    const reader = member(context);
    const fields = await form(context);
    const title = fields.get("title") ?? "";
    // A missing title counts as an empty one. A file sent under this name is refused together with
    // a text that is too long; exactly 2200 characters still pass.
    if (typeof title !== "string" || title.length > 2200) refuse(400, "The caption is too long.");
    const { world, person } = reader;
    // The media are read before the flags, and all of it is done before addPost. A bad flag or a
    // failed upload therefore stops the request while the world has no such post yet.
    const post = newPost({
      id: world.nextId(),
      author: person.name,
      title,
      contents: await uploadedMedia(fields),
      isPublic: isYes(fields.get("isPublic")),
      preventComment: isYes(fields.get("preventComment")),
      preventRepost: isYes(fields.get("preventRepost")),
      preventSave: isYes(fields.get("preventSave")),
    });
    addPost(world, post);
    // Nobody waits for that.
    void nameSongs(world, post);
    tell(context, "app", person.name, "po.newPost", { postId: post.id });
    return context.json(postView(reader, post));
  })
  .post("/me/repost/:post", (context) => {
    const reader = member(context);
    const { world, person } = reader;
    const shown = findPost(reader, context.req.param("post"));
    // Reposting a repost goes back to its original. If post 5 is a repost of post 3, then a repost
    // of 5 is made from 3. The original must be found for this reader too, not just the post that
    // was shown.
    const original = shown.repostOf === null ? shown : findPost(reader, shown.repostOf);
    // The original's settings count, whatever the shown repost says. A post that has been made
    // private can't be spread further through its older reposts.
    if (original.preventRepost || !original.isPublic) refuse(400, "This post can't be reposted.");
    const post = newRepost(original, world.nextId(), person.name);
    addPost(world, post);
    tell(context, "app", person.name, "po.newPost", { postId: post.id });
    return context.json(postView(reader, post));
  })
  .post("/me/delete_post", async (context) => {
    const reader = member(context);
    const post = ownPost(reader, textOf(await body(context), "postId"));
    const { world } = reader;
    // The loop goes over a copy of the list while posts are taken out of the map. It removes the
    // post and whatever reposts it, since a repost shouldn't outlast its original.
    for (const { id, repostOf } of [...world.posts.values()]) {
      if (id !== post.id && repostOf !== post.id) continue;
      // Ties go together with their post. The saved list here and the "for you" feed look posts up
      // by these ties without a test, and would throw on one whose post is gone.
      for (const ties of [world.likes, world.savedPosts, world.reports]) ties.forget(id);
      world.posts.delete(id);
    }
    tell(context, "app", reader.person.name, "po.deleted", { postId: post.id });
    return context.json({ id: post.id });
  })
  .post("/me/post_change_privacy/:change{to_private|to_public}/:post", (context) => {
    const post = ownPost(member(context), context.req.param("post"));
    // The week runs for each post on its own: a post changed 3 days ago is refused, while another
    // of the same page may be changed now.
    if (post.privacyChangedAt > Date.now() - 7 * day) refuse(417, "This was changed within the last week.");
    post.isPublic = context.req.param("change") === "to_public";
    post.privacyChangedAt = Date.now();
    return context.json({ id: post.id });
  });
