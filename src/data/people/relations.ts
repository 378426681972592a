import { Notifier } from "~/core/notifier";
import { done, mapped, type Outcome } from "~/core/outcome";
import { api } from "~/core/server-address";
import { Turns } from "~/core/turns";
import { loadInteractions } from "../account/acts";
import { Interaction } from "../account/interaction";
import { followedPages, followRequests } from "../account/interaction-sets";
import { setInteraction } from "../account/set-interaction";
import { dropFromCopies } from "../http/reply-copies";
import { as, request, sessionRequest } from "../http/request";
import { requestTimeout, sendOrAsk } from "../http/send";
import { integer, record, text, truth } from "../record";
import { signedIn } from "../session/session";
import type { Page } from "./page";

/** What the signed-in user is to a page. */
export interface Relation {
  readonly isFollowing: boolean;
  /** The page hasn't answered the user's request to follow it. */
  readonly isRequested: boolean;
  readonly isBlocked: boolean;
}

type NamedPage = Pick<Page, "pageId">;
/** A page as a fresh reply describes it. */
export type LoadedPage = Pick<Page, "pageId" | "hasBlockedByUser"> & Partial<Pick<Page, "followStatus">>;

/** Told the name of every page on show to which the relation has changed: here, or on another device of the account. */
export const relationChanged = new Notifier<string>("");

/** Told of every page that the user has let in among the own followers, or taken off them. */
export const followerChanged = new Notifier({ pageId: "", isFollower: false });

/** The relations as views have them; one is made anew when something about it has changed. */
const known = new Map<string, Relation>();
/** When the user last changed something about a page. */
const changedAt = new Map<string, number>();
/** What the user did last about a page. */
const lastAct = new Map<string, object>();
/** Pages whose own profile doesn't tell of a tie that the server has confirmed. */
const confirmed = new Set<string>();
const turns = new Turns();

const relationTo = (pageId: string, isBlocked: boolean): Relation => ({
  isFollowing: followedPages.has(pageId),
  isRequested: followRequests.has(pageId),
  isBlocked,
});

const stranger: Relation = { isFollowing: false, isRequested: false, isBlocked: false };

function update(pageId: string, isBlocked: boolean): void {
  const before = known.get(pageId) ?? stranger;
  const now = relationTo(pageId, isBlocked);
  const isNews = (Object.keys(now) as (keyof Relation)[]).some((about) => now[about] !== before[about]);
  known.set(pageId, isNews ? now : before);
  if (isNews) relationChanged.set(pageId);
}

/** The part of a profile that tells what the user is to its page. */
const PageReply = record({
  page: record({
    pageId: text.as("name"),
    hasBlockedByUser: truth.or(false),
    followStatus: integer,
  }).as("pageStatisticsResource"),
});

/** Asks the server anew what the user is to a page. */
async function reload(pageId: string): Promise<void> {
  const url = api`pages/get_latest_contents/${pageId}`;
  const act = lastAct.get(pageId);
  const page = await request({ url, read: (reply) => PageReply.fromJson(reply.json)?.page ?? null });
  // The user may have gone on meanwhile.
  if (lastAct.get(pageId) !== act) return;
  changedAt.delete(pageId);
  if (!page.ok) return;
  relations.add([page.value]);
  // Not every server lists the user's requests, but a page tells of one as long as it waits.
  if (page.value.followStatus !== 1) followRequests.remove(pageId);
}

/** Lets acts on the same page wait for each other. `isDone` tells by the relation whether one has worked. */
const change = (
  pageId: string,
  send: () => Promise<Outcome>,
  isDone: (relation: Relation) => boolean = () => false,
): Promise<Outcome> =>
  turns.take(pageId, async () => {
    // From now on the page counts as on show, so that the change is told.
    relations.of({ pageId, hasBlockedByUser: false });
    lastAct.set(pageId, {});
    confirmed.delete(pageId);
    const outcome = await sendOrAsk(send, async () => void (await reload(pageId)));
    if (outcome.ok) changedAt.set(pageId, performance.now());
    return outcome.ok || isDone(known.get(pageId)!) ? done : outcome;
  });

/** Whether a reply that comes now may have been asked for before the user changed something about a page. */
const mayBeOld = (pageId: string): boolean =>
  performance.now() - (changedAt.get(pageId) ?? Number.NEGATIVE_INFINITY) < requestTimeout.milliseconds;

/** The mark of a follow that the feed's suggestions led to. */
const suggested = (url: string, fromSuggestion: boolean) =>
  fromSuggestion ? `${url}?env=USER_SUGGESTION` : url;

async function setBlock(pageId: string, isBlocked: boolean): Promise<Outcome> {
  const outcome = await change(
    pageId,
    () =>
      request({
        method: "POST",
        url: isBlocked ? api`me/page_block/${pageId}` : api`me/page_unblock/${pageId}`,
        success: isBlocked ? [200] : [200, 404],
      }),
    (relation) => relation.isBlocked === isBlocked,
  );
  // Also where only the page itself could tell that it has worked.
  if (outcome.ok) relations.setBlocked({ pageId }, isBlocked);
  return outcome;
}

/**
 * Relations by page id, a page's user name, and what the user does about them. Every screen reads them here. Each
 * operation answers when the server has.
 */
export const relations = {
  /** The same object as long as nothing about it has changed. */
  of({ pageId, hasBlockedByUser }: LoadedPage): Relation {
    const id = pageId ?? "";
    const relation = known.get(id) ?? relationTo(id, hasBlockedByUser);
    known.set(id, relation);
    return relation;
  },

  /** Takes in freshly loaded pages, except those that the user has just changed, and gives them back. */
  add<Loaded extends LoadedPage>(loaded: readonly Loaded[]): readonly Loaded[] {
    for (const { pageId, hasBlockedByUser, followStatus } of loaded) {
      if (!pageId || mayBeOld(pageId)) continue;
      if (followStatus === 1) {
        followedPages.remove(pageId);
        if (!followRequests.has(pageId)) followRequests.add(pageId);
      }
      if (followStatus === 2 || followStatus === 3) followRequests.remove(pageId);
      if (followStatus === 2 && !followedPages.has(pageId)) {
        followedPages.add(Interaction.create({ id: pageId, creationTimestampUuid: "" }));
      }
      update(pageId, hasBlockedByUser);
    }
    return loaded;
  },

  /**
   * Takes in what a page's own profile tells. Where that knows nothing of a follow or request that is kept here, it may
   * have ended elsewhere: the server is asked for all of them. A page that is gone tells nothing.
   */
  async check(pageId: string, page: LoadedPage | null): Promise<void> {
    if (page) relations.add([page]);
    const status = page?.followStatus;
    const isInDoubt = () =>
      (status !== 2 && followedPages.has(pageId)) || (status !== 1 && followRequests.has(pageId));
    if (mayBeOld(pageId) || confirmed.has(pageId) || !isInDoubt()) return;
    if ((await loadInteractions()).ok && isInDoubt()) confirmed.add(pageId);
  },

  /**
   * Notes that a page is blocked or no longer so, whoever did it. A block ends what tied the two, and its end doesn't
   * bring that back. Nor does a start without a connection bring back the page's posts.
   */
  setBlocked({ pageId }: NamedPage, isBlocked: boolean): void {
    const id = pageId ?? "";
    if (isBlocked) {
      followedPages.remove(id);
      followRequests.remove(id);
      dropFromCopies(id);
    }
    update(id, isBlocked);
    followerChanged.set({ pageId: id, isFollower: false });
  },

  /** "requested" when the page has to agree first. */
  async follow(pageId: string, fromSuggestion = false): Promise<Outcome<"followed" | "requested">> {
    const send = async () => {
      const url = suggested(api`me/follow/page/${pageId}`, fromSuggestion);
      const follow = await sessionRequest({ method: "POST", url, read: as(Interaction) });
      if (!follow.ok || follow.value.status !== 1) return follow;
      followRequests.add(pageId);
      return done;
    };
    const outcome = await change(
      pageId,
      () => setInteraction(followedPages, pageId, true, send),
      ({ isFollowing, isRequested }) => isFollowing || isRequested,
    );
    return mapped(outcome, () => (followedPages.has(pageId) ? "followed" : "requested"));
  },

  unfollow(pageId: string, fromSuggestion = false): Promise<Outcome> {
    const send = (follow: Interaction | null) =>
      sessionRequest({
        method: "POST",
        url: suggested(api`me/unfollow/page`, fromSuggestion),
        body: { creationTimestampUuid: follow?.creationTimestampUuid ?? "", id: pageId },
        success: [200, 404],
      });
    return change(
      pageId,
      () => setInteraction(followedPages, pageId, false, send),
      ({ isFollowing }) => !isFollowing,
    );
  },

  /** Takes back the user's own request to follow a page. */
  removeFollowRequest: (pageId: string): Promise<Outcome> =>
    change(
      pageId,
      async () => {
        const url = api`me/remove_follow_request/page/${pageId}`;
        const outcome = await sessionRequest({ method: "POST", url, success: [200, 404] });
        if (outcome.ok) followRequests.remove(pageId);
        return outcome;
      },
      ({ isRequested }) => !isRequested,
    ),

  block: ({ pageId }: NamedPage): Promise<Outcome> => setBlock(pageId ?? "", true),
  unblock: ({ pageId }: NamedPage): Promise<Outcome> => setBlock(pageId ?? "", false),

  /** `category` is the place of the reason in the list that the user chose from. `block` blocks the page as well. */
  report: ({ pageId }: NamedPage, category: number, description: string, block: boolean): Promise<Outcome> =>
    change(pageId ?? "", async () => {
      const url = block ? api`me/report_page?block=true` : api`me/report_page`;
      const outcome = await sessionRequest({ method: "POST", url, body: { category, description, pageId } });
      if (outcome.ok && block) relations.setBlocked({ pageId }, true);
      return outcome;
    }),
};

/** Relations follow what the account has done, whoever learnt of it. */
function readSets(): void {
  // A page that is followed has said yes.
  for (const pageId of followRequests.all) if (followedPages.has(pageId)) followRequests.remove(pageId);
  for (const [pageId, { isBlocked }] of known) update(pageId, isBlocked);
}
for (const { changed } of [followedPages, followRequests]) changed.listen(readSets);
// A guest's pages stay on the screen when they sign in.
signedIn.listen(readSets);
