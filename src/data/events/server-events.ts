import { ApiUrl } from "~/core/api-url";
import { eventRepository } from "../api/event-repository";
import { listInserted } from "../list-insertions";
import type { UserInteractionItem } from "../models/interaction";
import { Page } from "../models/page";
import type { ContentMetadata } from "../models/post";
import type { ServerEvent } from "../models/server-event";
import { posts } from "../posts";
import { profilePicture } from "../profile-picture";
import { relationChanged, relations } from "../relations";
import { session } from "../session";
import { eventCursor } from "../store/chat-store";
import {
  followedPages,
  followedTags,
  likedPosts,
  replaceInteractions,
  savedPosts,
} from "../store/interaction-sets";
import { type EventFeed, secondsOr } from "./event-feed";
import { type AboutPost, updateContents } from "./update-contents";

type Act = Pick<UserInteractionItem, "creationTimestampUuid">;

const record = (id: string | null, { creationTimestampUuid }: Act): UserInteractionItem => ({
  id,
  creationTimestampUuid,
  status: 0,
});

/** Whether an act is news: what was done here since, or a second telling of the same, stays as it is. */
const isNews = (stored: UserInteractionItem | null): boolean => !stored?.creationTimestampUuid;

/** Whether an event undoes what is stored, and not something older. */
const undoes = (event: Act, stored: UserInteractionItem | null): boolean =>
  stored !== null && (isNews(stored) || stored.creationTimestampUuid === event.creationTimestampUuid);

async function loadPost(postId: string | null): Promise<ContentMetadata | null> {
  const reply = await eventRepository.getMetaData(postId ?? "");
  if (!reply?.contentMetadata) return null;
  posts.add([reply.contentMetadata]);
  return reply.contentMetadata;
}

async function announceWithPost(event: AboutPost): Promise<void> {
  const post = await loadPost(event.postId);
  if (!post) return;
  if (event.type === "po.newSaved") listInserted.set({ type: "savedPost", post });
  updateContents.set({ ...event, contentMetadata: post });
}

/** Whether the counts on show include what an event tells, only the server knows. */
async function loadCounts({ postId }: { postId: string | null }): Promise<void> {
  if (postId && posts.has(postId)) await loadPost(postId);
}

function apply(event: ServerEvent): void {
  const me = session().userName;
  switch (event.type) {
    case "po.newLike":
      if (!isNews(likedPosts.find(event.postId ?? ""))) return;
      likedPosts.add(record(event.postId, event));
      posts.change(event.postId ?? "", () => ({ isLiked: true }));
      void loadCounts(event);
      break;
    case "po.removeLike":
      if (!undoes(event, likedPosts.find(event.postId ?? ""))) return;
      likedPosts.remove(event.postId ?? "");
      posts.change(event.postId ?? "", () => ({ isLiked: false }));
      void loadCounts(event);
      break;
    case "po.newPost":
      void announceWithPost(event);
      return;
    case "po.newSaved":
      if (!isNews(savedPosts.find(event.postId ?? ""))) return;
      savedPosts.add(record(event.postId, event));
      posts.change(event.postId ?? "", () => ({ isSaved: true }));
      void announceWithPost(event);
      return;

    case "po.removeSaved":
      if (!undoes(event, savedPosts.find(event.postId ?? ""))) return;
      savedPosts.remove(event.postId ?? "");
      posts.change(event.postId ?? "", () => ({ isSaved: false }));
      break;
    case "po.newComment":
    case "po.removeComment":
      void loadCounts(event);
      break;
    case "po.deleted":
      posts.change(event.postId ?? "", () => ({ isDeleted: true }));
      break;

    case "pg.followPage":
      if (!isNews(followedPages.find(event.pageId ?? ""))) return;
      relations.followed(record(event.pageId, event));
      break;
    case "pg.unfollowPage":
      if (!undoes(event, followedPages.find(event.pageId ?? ""))) return;
      relations.unfollowed(event.pageId ?? "");
      break;
    case "pg.requestFollowPage":
      if (event.following === me) relations.requested(event.follower ?? "");
      break;
    case "pg.rejectRequestFollowPage":
      if (event.following === me) relations.requestEnded(event.follower ?? "");
      break;
    case "pg.followTag":
      if (!isNews(followedTags.find(event.pageId ?? ""))) return;
      followedTags.add(record(event.pageId, event));
      listInserted.set({ type: "followedTag", tagName: event.pageId ?? "" });
      break;
    case "pg.unfollowTag":
      if (!undoes(event, followedTags.find(event.pageId ?? ""))) return;
      followedTags.remove(event.pageId ?? "");
      break;
    case "pg.blockPage":
    case "pg.unblockPage":
      relations.setBlocked(Page.create({ pageId: event.pageId }), event.type === "pg.blockPage");
      break;
    case "pg.photoUpdated":
      profilePicture.set(event.newPath);
      break;
    case "pg.photoRemoved":
      profilePicture.set("");
      break;
    case "pg.acceptedRequestFollowPage":
    case "pg.profileUpdated":
      break;
    default:
      return;
  }
  updateContents.set(event);
}

/** What the account's other devices do, and what other pages ask of it. */
export const serverEvents: EventFeed = {
  url: ApiUrl.event,
  cursor: eventCursor,
  startAfter: 3,
  tellsOwnActs: false,
  apply,
  pauseAfter: (answer) => secondsOr(answer.nextReqDelayNormal, 10),
  async startOver() {
    const known = await eventRepository.getUserInteraction();
    if (!known) return false;
    replaceInteractions(known);
    posts.readMarks();
    relationChanged.set(null);
    profilePicture.set(known.profilePicture);
    return true;
  },
};
