import { Notifier } from "~/core/notifier";
import { followRepository } from "./api/follow-repository";
import { pageBlockRepository } from "./api/page-block-repository";
import { profileRepository } from "./api/profile-repository";
import { directChats } from "./direct-chats";
import { UserInteractionItem } from "./models/interaction";
import type { Page } from "./models/page";
import { signedIn } from "./session";
import { followedPages, followRequests } from "./store/interaction-sets";

/** What the signed-in user is to a page. */
export interface Relation {
  readonly isFollowing: boolean;
  /** The page hasn't answered the user's request to follow it. */
  readonly isRequested: boolean;
  readonly isBlocked: boolean;
}

export interface RelationChange {
  readonly type:
    | "followed"
    | "unfollowed"
    | "requested"
    | "requestEnded"
    | "blocked"
    | "unblocked"
    /** The page no longer follows the user. */
    | "followerRemoved";
  readonly pageId: string;
  /** What is known of a page that was blocked or unblocked, for lists that don't hold it yet. */
  readonly page?: Page;
}

/**
 * Told after every change, wherever it was made: here, or on another device of the account. Null when any relation may
 * have changed.
 */
export const relationChanged = new Notifier<RelationChange | null>(null);

/** Only blocks need a table: follows and requests are read from what the account has stored. */
const blocked = new Map<string, boolean>();
const underWay = new Set<string>();
signedIn.listen(() => {
  blocked.clear();
  relationChanged.set(null);
});

const tell = (type: RelationChange["type"], pageId: string, page?: Page) =>
  relationChanged.set({ type, pageId, page });

/** A page as a fresh reply describes it. */
type LoadedPage = Pick<Page, "pageId" | "hasBlockedByUser"> & Partial<Pick<Page, "followStatus">>;

/**
 * Relations by page id, a page's user name. Every screen reads them here and changes them through the operations
 * below; each of these answers when the server has.
 */
export const relations = {
  of({ pageId, hasBlockedByUser }: LoadedPage): Relation {
    const id = pageId ?? "";
    return {
      isFollowing: followedPages.has(id),
      isRequested: followRequests.has(id),
      isBlocked: blocked.get(id) ?? hasBlockedByUser,
    };
  },

  /** Takes in freshly loaded pages, except those that the user is just changing. */
  add(loaded: readonly LoadedPage[]): void {
    for (const { pageId, hasBlockedByUser, followStatus } of loaded) {
      if (!pageId || underWay.has(pageId)) continue;
      blocked.set(pageId, hasBlockedByUser);
      if (followStatus === 1 && !followRequests.has(pageId)) followRequests.add(pageId);
      if (followStatus === 2 || followStatus === 3) followRequests.remove(pageId);
      if (followStatus === 2 && !followedPages.has(pageId)) {
        followedPages.add(UserInteractionItem.create({ id: pageId, creationTimestampUuid: "" }));
      }
    }
  },

  followed(follow: UserInteractionItem): void {
    const pageId = follow.id ?? "";
    const wasFollowed = followedPages.has(pageId);
    followRequests.remove(pageId);
    followedPages.add(follow);
    if (!wasFollowed) tell("followed", pageId);
  },

  unfollowed(pageId: string): void {
    if (!followedPages.has(pageId)) return;
    followedPages.remove(pageId);
    tell("unfollowed", pageId);
  },

  requested(pageId: string): void {
    followRequests.add(pageId);
    tell("requested", pageId);
  },

  requestEnded(pageId: string): void {
    followRequests.remove(pageId);
    tell("requestEnded", pageId);
  },

  setBlocked(page: Page, isBlocked: boolean): void {
    const pageId = page.pageId ?? "";
    blocked.set(pageId, isBlocked);
    directChats.changeOf(pageId, ({ peer }) => ({ peer: peer && { ...peer, hasBlockedByUser: isBlocked } }));
    tell(isBlocked ? "blocked" : "unblocked", pageId, page);
  },

  /** "requested" when the page has to agree first, "tooOften" when the server asks to slow down. */
  async follow(
    pageId: string,
    fromSuggestion = false,
  ): Promise<"followed" | "requested" | "tooOften" | null> {
    if (followedPages.has(pageId)) return "followed";
    const follow = await followRepository.followPage(pageId, fromSuggestion);
    if (!follow || follow === "tooOften") return follow;
    const isRequest = follow.status === 1;
    if (isRequest) relations.requested(pageId);
    else relations.followed({ ...follow, id: pageId });
    return isRequest ? "requested" : "followed";
  },

  async unfollow(pageId: string, fromSuggestion = false): Promise<boolean> {
    const done = await followRepository.unFollowPage(pageId, followedPages.find(pageId), fromSuggestion);
    if (done) relations.unfollowed(pageId);
    return done ?? false;
  },

  async removeFollowRequest(pageId: string): Promise<boolean> {
    const done = await followRepository.removeFollowRequest(pageId);
    if (done) relations.requestEnded(pageId);
    return done ?? false;
  },

  async removeFollower(pageId: string): Promise<"removed" | "gone" | "tooOften" | null> {
    const outcome = await followRepository.removeFollower(pageId);
    if (outcome === "removed" || outcome === "gone") tell("followerRemoved", pageId);
    return outcome;
  },

  /** Reports a page; the user may block it in the same step. */
  async report(page: Page, category: number, description: string, block: boolean): Promise<boolean | null> {
    const done = await profileRepository.reportPage(page.pageId ?? "", category, description, block);
    if (done && block) relations.setBlocked(page, true);
    return done;
  },

  block: (page: Page): Promise<boolean> => changeBlock(page, true),
  unblock: (page: Page): Promise<boolean> => changeBlock(page, false),
};

async function changeBlock(page: Page, isBlocked: boolean): Promise<boolean> {
  const pageId = page.pageId ?? "";
  const act = isBlocked ? pageBlockRepository.blockUser : pageBlockRepository.unblockUser;
  underWay.add(pageId);
  const done = await act(pageId);
  underWay.delete(pageId);
  if (done) relations.setBlocked(page, isBlocked);
  return done;
}
