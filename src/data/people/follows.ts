import { bareTag } from "~/core/bare-tag";
import { done, mapped, type Outcome } from "~/core/outcome";
import type { ListSource } from "~/core/paged-list";
import { api, withoutTemplate } from "~/core/server-address";
import { FollowedTag } from "../hashtags/hashtag";
import { listPages } from "../http/list-pages";
import { type Operation, request, sessionRequest } from "../http/request";
import { type Reply, sendOrAsk } from "../http/send";
import { links } from "../links";
import { type Infer, integer, list, local, record, text, truth } from "../record";
import { session } from "../session/session";
import { followerChanged, relations } from "./relations";

/** One page in a list of followers, of followed pages or of mutual contacts. */
export const ListedPage = record({
  pageId: text,
  title: text,
  followersCount: integer,
  postsCount: integer,
  hasBlockedByUser: truth.or(false),
  links,
});
export type ListedPage = Infer<typeof ListedPage>;

export const FollowsResponse = record({
  followResources: list(ListedPage, { wrapped: true }),
  links,
});

/** The hashtags that a page follows. */
const FollowedTagsResponse = record({
  followResources: list(FollowedTag, { wrapped: true }),
  links,
});

/** A page that asks to follow the user. */
export const ReceivedRequest = record(
  { pageId: text, title: text, accepted: local<boolean>(false), hasBlockedByUser: truth.or(false), links },
  undefined,
  { hasStory: truth, isPublic: truth },
);
export type ReceivedRequest = Infer<typeof ReceivedRequest>;

const FollowRequestResources = record({
  content: list(ReceivedRequest, { required: true }),
  links,
});

/** Follow requests. The next page is the inner link. */
export const FollowRequestResponse = record({ followResources: FollowRequestResources }, undefined, {
  links,
});

const listAt = (url: string): ListSource<ListedPage> => ({
  url,
  load: listPages(FollowsResponse, ({ followResources }) => relations.add(followResources)),
  keyOf: ({ pageId }) => pageId ?? "",
});

export const followersOf = (userName: string) => listAt(api`pages/get_followers/${userName}`);
export const followingsOf = (userName: string) => listAt(api`pages/get_followings/page/${userName}`);
/** People of the user's address book who have a page. */
export const knownContacts = () => listAt(api`me/mutual_contacts`);

export const followedTagsOf = (userName: string): ListSource<FollowedTag> => ({
  url: api`pages/get_followings/tag/${userName}`,
  load: listPages(FollowedTagsResponse, ({ followResources }) => followResources),
  keyOf: ({ tagName }) => bareTag(tagName ?? ""),
});

/** Further down nobody looks. */
const mostPages = 10;

/** Whether a list on the server holds a page; null where that can't be told. */
async function isListed<Listed>(source: ListSource<Listed>, pageId: string): Promise<boolean | null> {
  let url = source.url;
  for (let pages = 0; url && pages < mostPages; pages++) {
    const page = await source.load(url);
    if (!page.ok) return null;
    if (page.value.items.some((listed) => source.keyOf(listed) === pageId)) return true;
    url = withoutTemplate(page.value.more) ?? undefined;
  }
  return url ? null : false;
}

/** Does what takes a page off a list. Where the answer is lost, the list tells whether it has worked. */
const takeOff = <Listed>(
  source: ListSource<Listed>,
  pageId: string,
  operation: Operation<void>,
): Promise<Outcome> =>
  sendOrAsk(
    () => sessionRequest({ ...operation, method: "POST" }),
    async () => ((await isListed(source, pageId)) === false ? done : undefined),
  );

/** Ends that a page follows the user. */
export async function removeFollower(pageId: string): Promise<Outcome> {
  const outcome = await takeOff(followersOf(session().userName), pageId, {
    url: api`me/remove_follow/${pageId}`,
    success: [200, 404],
  });
  if (outcome.ok) followerChanged.set({ pageId, isFollower: false });
  return outcome;
}

/** Pages that ask to follow the user's own private one. */
export const receivedRequests = {
  list: (): ListSource<ReceivedRequest> => ({
    url: api`pages/get_follower_requests/${session().userName}`,
    async load(url) {
      const read = ({ json }: Reply) => FollowRequestResponse.fromJson(json)?.followResources ?? null;
      const page = await request({ url, read });
      return mapped(page, ({ content, links }) => ({ items: content, more: links.more }));
    },
    keyOf: ({ pageId }) => pageId ?? "",
  }),

  /** Refused with 404 when the page has taken its request back. */
  async accept(pageId: string): Promise<Outcome> {
    const url = api`me/accept_follow_request/page/${pageId}`;
    const outcome = await takeOff(receivedRequests.list(), pageId, { url });
    if (outcome.ok) followerChanged.set({ pageId, isFollower: true });
    return outcome;
  },

  reject: (pageId: string): Promise<Outcome> =>
    takeOff(receivedRequests.list(), pageId, {
      url: api`me/reject_follow_request/page/${pageId}`,
      success: [200, 404],
    }),
};
