import { Hono } from "hono";
import { type Member, member, type Sample } from "../access";
import { page } from "../paging";
import { isBlocked, openPosts } from "../rules";
import { pageAddress, postAddress, wrapped } from "../views/links";
import { avatarAddress } from "../views/page";

interface Activity {
  type: "LIKE" | "FOLLOW" | "MENTION_COMMENT" | "MENTION_POST" | "COMMENT";
  actor: string;
  at: number;
  post: string | null;
  body: string;
}

/** What others did that concerns a person, newest first. */
function activitiesOf(reader: Member): Activity[] {
  const { world, person } = reader;
  const isMentionedIn = (text: string) => world.peopleIn(text).includes(person);
  const activities: Activity[] = [];
  for (const { id, author, title, createdAt, comments, repostOf } of openPosts(reader)) {
    const note = (type: Activity["type"], actor: string, at: number, body = "") =>
      activities.push({ type, actor, at, post: id, body });
    for (const { author: actor, text, at } of comments) {
      if (author === person.name) note("COMMENT", actor, at, text);
      if (isMentionedIn(text)) note("MENTION_COMMENT", actor, at, text);
    }
    if (author === person.name) for (const { actor, at } of world.likes.to(id)) note("LIKE", actor, at);
    if (repostOf === null && isMentionedIn(title)) note("MENTION_POST", author, createdAt, title);
  }
  for (const { actor, at } of world.follows.to(person.name)) {
    activities.push({ type: "FOLLOW", actor, at, post: null, body: "" });
  }
  return activities
    .filter(({ actor }) => actor !== person.name && !isBlocked(world, person.name, actor))
    .sort((a, b) => b.at - a.at);
}

export const activities = new Hono<Sample>().get("/me/get_activities", (context) => {
  const reader = member(context);
  const keyOf = ({ type, actor, at }: Activity) => `${type} ${actor} ${at}`;
  const { items, links } = page(context, activitiesOf(reader), keyOf);
  const content = items.map(({ type, actor, post, body, at }) => {
    const by = reader.world.people.get(actor)!;
    const pageLink = pageAddress(actor);
    return {
      type,
      self: post ? postAddress(post) : pageLink,
      pageName: actor,
      ...(by.avatar && { profilePicture: avatarAddress(reader, by) }),
      timestamp: String(at),
      body,
      pageLink,
    };
  });
  return context.json({ activities: wrapped(content), links });
});
