import { type Infer, integer, record, text, truth } from "../record";

const postAct = record({ postId: text, creationTimestampUuid: text });
const pageAct = record({ pageId: text, creationTimestampUuid: text });
const onlyPost = record({ postId: text });
const onlyPage = record({ pageId: text });
const followAnswer = record(
  {
    /** Who asked to follow. */
    following: text,
    /** Who was asked. */
    follower: text,
  },
  undefined,
  { creationTimestampUuid: text },
);

/** What the server tells the account's devices, by the name of the event. "dc." events serve the chats. */
const events = {
  "po.newLike": postAct,
  "po.removeLike": postAct,
  "po.newSaved": postAct,
  "po.removeSaved": postAct,
  "po.newComment": record({
    postId: text,
    creationTimestamp: integer,
    body: text,
    creationTimestampUuid: text,
  }),
  "po.removeComment": postAct,
  "po.deleted": onlyPost,
  "po.newPost": onlyPost,

  "pg.followPage": record({ pageId: text, creationTimestampUuid: text, acceptFollowRequest: truth }),
  "pg.unfollowPage": pageAct,
  /** Here the page is a hashtag. */
  "pg.followTag": pageAct,
  "pg.unfollowTag": pageAct,
  "pg.requestFollowPage": record(
    {
      /** Who asked to follow, and who was asked. */
      following: text,
      follower: text,
      acceptFollowRequest: truth,
      hasBlockedByUser: truth,
      isPublic: truth,
      pageId: text,
      profilePictureLink: text,
    },
    undefined,
    { creationTimestampUuid: text, contentUrl: text },
  ),
  "pg.rejectRequestFollowPage": followAnswer,
  "pg.acceptedRequestFollowPage": followAnswer,
  "pg.blockPage": onlyPage,
  "pg.unblockPage": onlyPage,
  "pg.photoUpdated": record({ newPath: text }),
  "pg.photoRemoved": record({}),
  "pg.profileUpdated": record({ title: text, address: text, info: text, email: text }),

  "dc.newMessage": record({
    sender: text,
    body: text,
    creationTimestamp: integer,
    creationTimestampUuid: text,
    chatId: text,
    profilePictureLink: text,
  }),
  "dc.seenMessage": record({ chatId: text, sender: text, seenTimestamp: integer }),
  "dc.deleteMessage": record({
    chatId: text,
    creationTimestampUuid: text,
    sender: text,
    creationTimestamp: integer,
  }),
  "dc.deleteDirectChat": record({ chatId: text, creationTimestamp: integer }),
};

type Events = typeof events;

/** One event: `type` is its name. */
export type ServerEvent = {
  [Name in keyof Events]: Readonly<{ type: Name } & Infer<Events[Name]>>;
}[keyof Events];

/** Null for an event that this app doesn't know or whose data has the wrong shape. */
export function readServerEvent(name: string, data: unknown): ServerEvent | null {
  if (!Object.hasOwn(events, name)) return null;
  const type = name as keyof Events;
  const values = events[type].fromJson(data ?? {});
  return values && ({ type, ...values } as ServerEvent);
}
