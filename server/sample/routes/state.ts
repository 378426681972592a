import { Hono } from "hono";
import { type Call, member, type Reader, refuse, type Sample } from "../access";
import type { Tie } from "../ties";
import { avatarAddress } from "../views/page";
import type { MailKind } from "../world";

export const interaction = ({ object, uuid }: Tie) => ({
  id: object,
  creationTimestampUuid: uuid,
  followStatus: 0,
});

/** It names a hashtag without the "#" that lists have. */
export const tagInteraction = (follow: Tie) => ({ ...interaction(follow), id: follow.object.slice(1) });

/** All that an account has done and not undone. */
export function interactions(reader: Reader) {
  const { world, person } = reader;
  const name = person!.name;
  return {
    profilePictureLink: avatarAddress(reader, person!),
    likedPosts: world.likes.from(name).map(interaction),
    savedPosts: world.savedPosts.from(name).map(interaction),
    savedMusics: world.savedSounds.from(name).map(interaction),
    followedPages: world.follows.from(name).map(interaction),
    followedTags: world.tagFollows.from(name).map(tagInteraction),
    followingRequests: world.requests.from(name).map(({ object }) => object),
    blockedPosts: world.reports.from(name).map(({ object }) => object),
    blockedPages: world.blocks.from(name).map(({ object }) => object),
  };
}

/** Answers a long poll. A cursor from before a restart has gone: the device loads its state anew and starts here. */
async function poll(context: Call, kind: MailKind) {
  const reader = member(context);
  const { world, person } = reader;
  const deviceId = context.req.query("deviceId");
  if (!deviceId || deviceId.length > 15) refuse(400, "Name the device in up to 15 characters.");
  const session = world.session(reader.session);
  const device = { id: deviceId, isNamed: true };
  // What it did before it told its name was done by it, too.
  if (session.device.isNamed) session.device = device;
  else Object.assign(session.device, device);

  const box = world.mailbox(kind, person.name);
  const offset = Number(context.req.query("lastOffset") ?? session.firstMail[kind]);
  const time = Number(context.req.query("lastServerTimestamp") ?? world.startedAt);
  if (!(time >= world.startedAt && offset >= 0 && offset <= box.end)) {
    session.firstMail[kind] = box.end;
    refuse(425, "This cursor has gone.");
  }
  const messages = await box.read(offset, context.req.raw.signal);
  return context.json({
    serverTimestamp: Date.now(),
    nextOffset: box.end,
    nextReqDelayNormal: 1,
    nextReqDelayRealTime: 1,
    events: messages.map(({ doer, event, data }) => ({ deviceId: doer.id, event, data: data(reader) })),
  });
}

export const state = new Hono<Sample>()
  .get("/me/initial_state", (context) => {
    const { followingRequests: _, ...others } = interactions(member(context));
    return context.json(others);
  })
  .get("/me/events", (context) => poll(context, "app"))
  .get("/me/direct-chat/events", (context) => poll(context, "chat"));
