/*
 * Turns what the server tells of the account into changes on this device. `apply` first passes
 * likes, saves and follows through `noteAct`, which drops what is no news; then it updates the
 * store that the event concerns and at last announces it through `accountEvents`. Events about new
 * or saved posts are announced later, once their post is loaded. `serverEvents` bundles this with
 * the address, cursor and pauses that the feed works with, and `startOver` loads everything anew
 * when the cursor is of no use.
 */
import { bareTag } from "~/core/bare-tag";
import { api } from "~/core/server-address";
import { loadInteractions } from "../account/acts";
import { eventCursor } from "../account/event-cursor";
import {
  followedPages,
  followedTags,
  followRequests,
  likedPosts,
  savedPosts,
} from "../account/interaction-sets";
import { profilePicture } from "../account/profile-picture";
import { ownPageChanged } from "../people/own-page";
import { followerChanged, relations } from "../people/relations";
import { listInserted } from "../posts/list-insertions";
import { posts } from "../posts/posts";
import { box, session } from "../session/session";
import { type AboutPost, accountEvents } from "./account-events";
import { type EventFeed, secondsOr } from "./event-feed";
import type { ServerEvent } from "./server-event";

/** What the account does and takes back, with the set that every screen reads it from. */
const acts = {
  "po.newLike": { set: likedPosts, isDone: true },
  "po.removeLike": { set: likedPosts, isDone: false },
  "po.newSaved": { set: savedPosts, isDone: true },
  "po.removeSaved": { set: savedPosts, isDone: false },
  "pg.followPage": { set: followedPages, isDone: true },
  "pg.unfollowPage": { set: followedPages, isDone: false },
  "pg.followTag": { set: followedTags, isDone: true },
  "pg.unfollowTag": { set: followedTags, isDone: false },
};
/**
 * Follows from the keys of `acts`: a new entry there is treated as an act without a change here.
 */
type Act = Extract<ServerEvent, { type: keyof typeof acts }>;

const isAct = (event: ServerEvent): event is Act => Object.hasOwn(acts, event.type);

/** Records an act. False when it is no news: known already, or older than what was done since. */
function noteAct(event: Act): boolean {
  const { set, isDone } = acts[event.type];
  const { creationTimestampUuid } = event;
  const act = { id: "postId" in event ? event.postId : event.pageId, creationTimestampUuid, status: 0 };
  // The set decides what counts as the same thing: "#night" and "night" are one hashtag.
  const id = set.idOf(act);
  const known = set.find(id);
  if (isDone) {
    // An entry without a creationTimestampUuid doesn't count as known: the act is added again with
    // the one from the event, which a later removal is compared with.
    if (known?.creationTimestampUuid) return false;
    set.add(act);
  } else {
    if (!known) return false;
    // A removal only undoes the act it names. If the page was followed again as "c", a late
    // unfollow of "older" is passed over. An entry without a creationTimestampUuid can't be
    // compared and is removed.
    if (known.creationTimestampUuid && known.creationTimestampUuid !== creationTimestampUuid) return false;
    set.remove(id);
  }
  return true;
}

async function announceWithPost(event: AboutPost): Promise<void> {
  const post = await posts.load(event.postId ?? "");
  // If the post can't be loaded, the event isn't announced at all, since listeners expect the post
  // with it.
  if (!post.ok) return;
  // Set before the announcement, so that whoever hears the event finds the list's insertion in
  // place.
  if (event.type === "po.newSaved") listInserted.set({ type: "savedPost", post: post.value });
  accountEvents.set({ ...event, contentMetadata: post.value });
}

/** Whether the counts on show include what an event tells, only the server knows. */
function loadCounts({ postId }: { postId: string | null }): void {
  // Posts that this device doesn't hold are left alone, and so is an event without a postId: there
  // are no counts on show to correct.
  if (postId && posts.has(postId)) void posts.load(postId);
}

function apply(event: ServerEvent): void {
  const me = session().userName;
  // Must come before the switch. A repeated like ends here, so it neither loads the counts again
  // nor is announced twice.
  if (isAct(event) && !noteAct(event)) return;
  switch (event.type) {
    case "po.newLike":
    case "po.removeLike":
    case "po.newComment":
    case "po.removeComment":
      loadCounts(event);
      break;
    case "po.newPost":
    case "po.newSaved":
      void announceWithPost(event);
      // Returns instead of breaking, because `announceWithPost` announces the event itself;
      // otherwise it would be told twice, first without its post.
      return;
    case "po.deleted":
      posts.drop(event.postId ?? "");
      break;

    case "pg.requestFollowPage":
      // `following` is the page that asks. Only the account's own requests belong in this set;
      // those of others are just announced below.
      if (event.following === me) followRequests.add(event.follower ?? "");
      break;
    case "pg.rejectRequestFollowPage":
      if (event.following === me) followRequests.remove(event.follower ?? "");
      break;
    case "pg.acceptedRequestFollowPage":
      // Here the account is the one that was asked, so the page that asked is its follower from
      // now on.
      if (event.follower === me) followerChanged.set({ pageId: event.following ?? "", isFollower: true });
      break;
    case "pg.followTag":
      // Brings both spellings to one: "night" and "#night" are listed as "#night".
      listInserted.set({ type: "followedTag", tagName: `#${bareTag(event.pageId ?? "")}` });
      break;
    case "pg.blockPage":
    case "pg.unblockPage":
      relations.setBlocked(event, event.type === "pg.blockPage");
      break;
    case "pg.profileUpdated": {
      const { title, info, email, address } = event;
      ownPageChanged.set({ title, info, email, address });
      break;
    }
    case "pg.photoUpdated":
      profilePicture.set(event.newPath);
      break;
    case "pg.photoRemoved":
      profilePicture.set("");
      break;
    case "dc.newMessage":
    case "dc.seenMessage":
    case "dc.deleteMessage":
    case "dc.deleteDirectChat":
      // Chat events end here and aren't announced as events of the account.
      return;
  }
  accountEvents.set(event);
}

/** What the account's other devices do, and what other pages ask of it. */
export const serverEvents: EventFeed = {
  url: () => api`me/events`,
  box: async () => box(),
  cursor: eventCursor,
  startAfter: () => 3,
  tellsOwnActs: false,
  apply,
  // The server sets the rhythm: with nextReqDelayNormal 25 the next request comes after 25 s,
  // without it after 10.
  pauseAfter: (answer) => secondsOr(answer.nextReqDelayNormal, 10),
  pauseAfterRefusal: 120,
  async startOver() {
    const known = await loadInteractions();
    // The picture comes with the same answer as the likes and follows. If loading fails, the old
    // one stays and the feed is told false.
    if (known.ok) profilePicture.set(known.value.profilePicture);
    return known.ok;
  },
};
