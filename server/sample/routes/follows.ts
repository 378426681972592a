/*
 * Manages who follows whom: follows of pages and hashtags, requests to private pages, and the
 * lists of both. The state lives in three relations of the world, follows, requests and
 * tagFollows, each of which ties an actor's name to an object. Following a private page adds a
 * request instead of a follow; accepting it removes the request and adds the follow, while
 * withdrawing or rejecting just removes it. Handlers change the world first and then tell the app
 * of it, so an event reports what has already happened.
 */
import { Hono } from "hono";
import { type Call, calm, member, type Reader, refuse, type Sample } from "../access";
import { addFollow } from "../acts";
import { tell } from "../events";
import { body, textOf } from "../input";
import { page } from "../paging";
import { findPerson, isBlocked, isClose } from "../rules";
import { wrapped } from "../views/links";
import { avatarAddress, followView, pageView } from "../views/page";
import { tagLinks } from "../views/post";
import type { Person } from "../world";
import { interaction, tagInteraction } from "./state";

/** Whose list is asked for: one's own, a public page's, or that of a page that one follows. */
function listOwner(reader: Reader, name: string): Person {
  const person = findPerson(reader, name);
  // A private page that the reader isn't close to gets a 404, so its list can't be read by naming
  // it in the address.
  return person.isPublic || isClose(reader, name) ? person : refuse(404, "This page is private.");
}

function followList(context: Call, names: string[]) {
  const { reader } = context.var;
  const { items, links } = page(context, names, (name) => name);
  const content = items.map((name) => followView(reader, name));
  return context.json({ followResources: wrapped(content), links });
}

/** Ends a follow that is named by its id, for a hashtag without its `mark`. A follow that the app knows from a profile has no uuid. */
async function unfollow(context: Call, kind: "follows" | "tagFollows", event: string, mark = "") {
  const { world, person } = member(context);
  const values = await body(context);
  const id = textOf(values, "id");
  const uuid = textOf(values, "creationTimestampUuid");
  // The mark has to be part of the key because tags are stored with it: id "music" with mark "#"
  // looks up "#music". Page names are looked up as they come.
  const follow = world[kind].find(person.name, mark + id);
  // An empty uuid skips the comparison. One that is given must match, so a uuid kept from an
  // earlier follow can't end a newer one.
  if (!follow || (uuid && uuid !== follow.uuid)) refuse(404, "There is no such follow.");
  world[kind].remove(person.name, mark + id);
  // The record was fetched before its removal, so its uuid can still be told here. The id goes out
  // as the app sent it, without the mark.
  tell(context, "app", person.name, event, { pageId: id, creationTimestampUuid: follow.uuid });
  return context.json({ id });
}

/** Tells both sides of a follow request. `following` is who asked, `follower` who was asked. */
function tellBoth(context: Call, event: string, asker: Person, asked: Person): void {
  // Both get the same event about the asker. The details are a function of the reader, because the
  // address of the picture is made for whoever receives it.
  for (const { name } of [asker, asked]) {
    tell(context, "app", name, event, (reader) => ({
      following: asker.name,
      follower: asked.name,
      pageId: asker.name,
      isPublic: asker.isPublic,
      hasBlockedByUser: false,
      acceptFollowRequest: false,
      profilePictureLink: avatarAddress(reader, asker),
    }));
  }
}

/** Takes back the request of `asker`; 404 where there is none. */
function takeRequest({ world }: Reader, asker: Person, asked: Person): void {
  // One call both tests and removes, so a request can be answered once. A second accept stops here
  // with 404, before a follow is added.
  if (!world.requests.remove(asker.name, asked.name)) refuse(404, "There is no such request.");
}

export const follows = new Hono<Sample>()
  .post("/me/follow/page/:name", (context) => {
    const reader = member(context);
    const { world, person } = reader;
    calm(reader, "follow");
    // Within this handler `page` is a person and hides the imported paging function of that name.
    const page = findPerson(reader, context.req.param("name"));
    if (page === person) refuse(400, "This is your own page.");
    if (isBlocked(world, person.name, page.name)) refuse(400, "This page is blocked.");
    // Whoever already follows a private page goes on to addFollow below and needs no new request.
    // For others followStatus 1 marks the answer as a request, not a follow.
    if (!page.isPublic && !world.follows.has(person.name, page.name)) {
      const request = world.requests.add(person.name, page.name);
      tellBoth(context, "pg.requestFollowPage", person, page);
      return context.json({ ...interaction(request), followStatus: 1 });
    }
    const follow = addFollow(world, person, page.name);
    tell(context, "app", person.name, "pg.followPage", {
      pageId: page.name,
      creationTimestampUuid: follow.uuid,
      acceptFollowRequest: false,
    });
    return context.json(interaction(follow));
  })
  .post("/me/unfollow/page", (context) => unfollow(context, "follows", "pg.unfollowPage"))
  .post("/me/remove_follow/:name", (context) => {
    const { world, person } = member(context);
    // The names stand the other way round than in unfollow: the named page is the follower, and
    // the member is the one followed.
    const removed = world.follows.remove(context.req.param("name"), person.name);
    return removed ? context.json({ message: "Removed." }) : refuse(404, "This page doesn't follow you.");
  })

  .post("/me/remove_follow_request/page/:name", (context) => {
    const reader = member(context);
    const asked = findPerson(reader, context.req.param("name"));
    // Here the member is the asker. In the accept and reject routes below the member is the one
    // asked, so the two arguments change places; mixing them up would look for a request in the
    // wrong direction.
    takeRequest(reader, reader.person, asked);
    tellBoth(context, "pg.rejectRequestFollowPage", reader.person, asked);
    return context.json({ message: "Withdrawn." });
  })
  .post("/me/accept_follow_request/page/:name", (context) => {
    const reader = member(context);
    const asker = findPerson(reader, context.req.param("name"));
    // Taking the request comes before the follow. It proves that the asker really asked, so that a
    // member can't make somebody follow them.
    takeRequest(reader, asker, reader.person);
    const follow = addFollow(reader.world, asker, reader.person.name);
    // The asker hears of two things: the new follow, where pageId is the page that accepted, and
    // the end of the request, where pageId is the asker. The member gets just the second event.
    tell(context, "app", asker.name, "pg.followPage", {
      pageId: reader.person.name,
      creationTimestampUuid: follow.uuid,
      acceptFollowRequest: true,
    });
    tellBoth(context, "pg.acceptedRequestFollowPage", asker, reader.person);
    return context.json({ message: "Accepted." });
  })
  .post("/me/reject_follow_request/page/:name", (context) => {
    const reader = member(context);
    const asker = findPerson(reader, context.req.param("name"));
    takeRequest(reader, asker, reader.person);
    tellBoth(context, "pg.rejectRequestFollowPage", asker, reader.person);
    return context.json({ message: "Rejected." });
  })
  .get("/pages/get_follower_requests/:name", (context) => {
    const reader = member(context);
    const { world, person } = reader;
    // Requests are for the page's owner alone; even a close follower can't list them.
    if (context.req.param("name") !== person.name) refuse(400, "This is another page.");
    const { items, links } = page(context, world.requests.to(person.name), ({ actor }) => actor);
    const content = items.map(({ actor }) => pageView(reader, actor));
    return context.json({ followResources: wrapped(content, links), links });
  })

  .get("/pages/get_followers/:name", (context) => {
    const { reader } = context.var;
    const { name } = listOwner(reader, context.req.param("name"));
    return followList(
      context,
      reader.world.follows.to(name).map(({ actor }) => actor),
    );
  })
  .get("/pages/get_followings/page/:name", (context) => {
    const { reader } = context.var;
    const { name } = listOwner(reader, context.req.param("name"));
    return followList(
      context,
      reader.world.follows.from(name).map(({ object }) => object),
    );
  })
  .get("/pages/get_followings/tag/:name", (context) => {
    const { reader } = context.var;
    const { name } = listOwner(reader, context.req.param("name"));
    // The records themselves are paged, not bare names as in followList, and the tag serves as
    // key.
    const { items, links } = page(context, reader.world.tagFollows.from(name), ({ object }) => object);
    const content = items.map(({ object }) => ({ tagName: object, links: tagLinks(object) }));
    return context.json({ followResources: wrapped(content), links });
  })

  .post("/me/follow/tag/:tag", (context) => {
    const { world, person } = member(context);
    // A plus sign in the address stands for a space, so "a+b" is read as "a b". Of the tags found
    // in that text the first is followed; without any, `tag` is undefined and the request is
    // refused.
    const [tag] = world.tagsIn(context.req.param("tag").replaceAll("+", " "));
    if (!tag) refuse(400, "That is no hashtag.");
    const follow = world.tagFollows.add(person.name, tag);
    const done = tagInteraction(follow);
    // The event calls the tag's id pageId, the same field that a followed page uses.
    const { id: pageId, creationTimestampUuid } = done;
    tell(context, "app", person.name, "pg.followTag", { pageId, creationTimestampUuid });
    return context.json(done);
  })
  .post("/me/unfollow/tag", (context) => unfollow(context, "tagFollows", "pg.unfollowTag", "#"));
