/*
 * Serves page profiles and lets members look after their own: details, picture, privacy, blocks
 * and invitations. Reading goes through profile, which joins a person's statistics, posts and
 * stories in one answer. The changing routes take the person from member and write straight to
 * that object in the shared world, then mostly tell the app. Blocking has one function behind two
 * routes, so a report with a block has the same effects as a block alone.
 */
import { Hono } from "hono";
import { type Call, member, refuse, type Sample } from "../access";
import { reward } from "../acts";
import { tell } from "../events";
import { body, choiceOf, form, textOf } from "../input";
import { page } from "../paging";
import { activeStories, day, findPerson, hottest, isClose, openPosts } from "../rules";
import { keep } from "../uploads";
import { wrapped } from "../views/links";
import { avatarAddress, pageView, profileView } from "../views/page";
import { postsView } from "../views/post";
import { storiesView } from "../views/story";
import type { Post } from "../world";

/** A profile with a page of its posts; a private one shows them to its followers alone. */
function profile(context: Call, order: (posts: Post[]) => Post[]) {
  const { reader } = context.var;
  const person = findPerson(reader, context.req.param("name")!);
  const all = openPosts(reader).filter(({ author }) => author === person.name);
  const { items, links } = page(context, order(all), ({ id }) => id);
  // This decides about the stories alone. The statistics are sent in any case, and the posts have
  // been through openPosts already.
  const mayWatch = person.isPublic || isClose(reader, person.name);
  return context.json({
    pageStatisticsResource: profileView(reader, person),
    contentMetadataResources: postsView(reader, items),
    storyResources: storiesView(reader, mayWatch ? activeStories(reader.world, person.name) : []),
    links,
  });
}

export const pages = new Hono<Sample>()
  .get("/pages/get_latest_contents/:name", (context) => profile(context, (posts) => posts))
  .get("/pages/get_hottest_contents/:name", (context) =>
    profile(context, (posts) => hottest(context.var.reader, posts, 365)),
  )

  .post("/me/update_page", async (context) => {
    const { person } = member(context);
    const values = await body(context);
    // The order of the keys must match the names on the left. The app's "tel" is stored as phone.
    const [title, info, email, address, phone] = ["title", "info", "email", "address", "tel"].map((key) =>
      textOf(values, key),
    ) as [string, string, string, string, string];
    if (email && !/^\S+@\S+\.\S+$/.test(email)) refuse(400, "That is no e-mail address.");
    // All five fields are written each time, so a client has to send the unchanged ones too.
    Object.assign(person, { title, info, email, address, phone });
    tell(context, "app", person.name, "pg.profileUpdated", { title, info, email, address });
    return context.json({ message: "Saved." });
  })
  .post("/me/update_page_profile", async (context) => {
    const reader = member(context);
    const { person } = reader;
    const photo = (await form(context)).get("photo");
    // A form field can be a text or missing altogether; both are refused here, before anything is
    // kept.
    if (!(photo instanceof File)) refuse(400, "There is no picture.");
    // The type comes from keep and serves for the check below; what remains is stored as the
    // avatar.
    const { type, ...file } = await keep(photo);
    if (!type.startsWith("image/")) refuse(400, "That is no picture.");
    person.avatar = file;
    tell(context, "app", person.name, "pg.photoUpdated", (other) => ({
      newPath: avatarAddress(other, person),
    }));
    return context.text(avatarAddress(reader, person));
  })
  .post("/me/delete_page_profile", (context) => {
    const { person } = member(context);
    person.avatar = null;
    tell(context, "app", person.name, "pg.photoRemoved", {});
    return context.json({ message: "Removed." });
  })
  .post("/me/change_privacy/:change{to_private|to_public}/:name", (context) => {
    const { world, person } = member(context);
    const { change, name } = context.req.param();
    if (name !== person.name) refuse(400, "This is another page.");
    // The time is in milliseconds, and the week starts anew with each accepted change, even one
    // that leaves the page as it was. A change 6 days ago leads to 417, one 8 days ago doesn't.
    if (person.privacyChangedAt > Date.now() - 7 * day) refuse(417, "This was changed within the last week.");
    person.isPublic = change === "to_public";
    person.privacyChangedAt = Date.now();
    if (context.req.query("updateAllPosts") === "true") {
      // Without this parameter the posts keep their own setting, whatever the page becomes. The
      // time of each post's last change isn't touched, so the week that a single post has to wait
      // doesn't start here.
      for (const post of world.posts.values()) if (post.author === name) post.isPublic = person.isPublic;
    }
    return context.json({ message: "Changed." });
  })

  .post("/me/report_page", async (context) => {
    const reader = member(context);
    const values = await body(context);
    choiceOf(values, "category", 8);
    textOf(values, "description");
    const { name } = findPerson(reader, textOf(values, "pageId"));
    // Reporting one's own page with this parameter ends in the refusal that block gives.
    if (context.req.query("block") === "true") block(context, name);
    return context.json({ message: "Reported." });
  })
  .post("/me/page_block/:name", (context) => {
    block(context, findPerson(member(context), context.req.param("name")).name);
    return context.json({ message: "Blocked." });
  })
  .post("/me/page_unblock/:name", (context) => {
    const { world, person } = member(context);
    const name = context.req.param("name");
    // The name isn't looked up among the people; whether a block exists decides alone.
    if (!world.blocks.remove(person.name, name)) refuse(404, "This page isn't blocked.");
    tell(context, "app", person.name, "pg.unblockPage", { pageId: name });
    return context.json({ message: "Unblocked." });
  })
  .get("/me/block", (context) => {
    const reader = member(context);
    const { items, links } = page(
      context,
      reader.world.blocks.from(reader.person.name),
      ({ object }) => object,
    );
    const content = items.map(({ object }) => pageView(reader, object));
    return context.json({ pageResources: wrapped(content), links });
  })

  .get("/pages/campaign_code", (context) =>
    context.json({ inviteCode: context.var.reader.world.people.get("hafez_shiraz")!.inviteCode }),
  )
  .get("/me/invite_token", (context) => context.json({ inviteCode: member(context).person.inviteCode }))
  .post("/me/invite_token", async (context) => {
    const { world, person } = member(context);
    // The typed code is put in capitals, so small letters work too, as long as the stored codes
    // are in capitals.
    const code = textOf(await body(context), "inviteCode").toUpperCase();
    // An invitation counts once for each member. A later call gets the first code back with status
    // 200 instead of 202, and nobody is rewarded again.
    if (person.invitedWith) return context.json({ inviteCode: person.invitedWith });
    const host = [...world.people.values()].find(({ inviteCode }) => inviteCode === code);
    // One's own code is refused like an unknown one, or members could reward themselves.
    if (!host || host === person) refuse(420, "There is no such invitation.");
    person.invitedWith = code;
    reward(host, "INVITE", 50);
    return context.json({ inviteCode: code }, 202);
  });

/** Blocking ends what tied the two. */
function block(context: Call, name: string): void {
  const { world, person } = member(context);
  if (name === person.name) refuse(400, "This is your own page.");
  // Follows and requests are removed in both directions, so neither side keeps following the other
  // or has a request waiting. Unblocking doesn't bring them back.
  for (const ties of [world.follows, world.requests]) {
    ties.remove(person.name, name);
    ties.remove(name, person.name);
  }
  // The block itself runs one way, from the member to the page, and that is the direction in which
  // unblocking looks for it.
  world.blocks.add(person.name, name);
  tell(context, "app", person.name, "pg.blockPage", { pageId: name });
}
