import { listenToAll } from "~/core/notifier";
import { mapped, type Outcome } from "~/core/outcome";
import { api, withoutTemplate, withPageSize } from "~/core/server-address";
import { storageKey } from "~/core/storage-keys";
import { isPublicProfile } from "../account/account-values";
import { profilePicture } from "../account/profile-picture";
import { pageCopies } from "../http/reply-copies";
import { sessionRequest } from "../http/request";
import { links } from "../links";
import { filterBlockedPage } from "../posts/content-filter";
import type { PostPage } from "../posts/load-posts";
import { postMade, storyMade } from "../posts/made-posts";
import { EmbeddedPosts } from "../posts/post-lists";
import { posts } from "../posts/posts";
import { type Infer, integer, list, record, text, truth } from "../record";
import { box, session } from "../session/session";
import { StoryResource } from "../stories/story";
import { relations } from "./relations";

const BusinessInfo = record({});

/** What a page tells about itself, with its counts. */
export const ProfileStatics = record(
  {
    /** The user name. */
    name: text,
    title: text,
    postsCount: integer,
    followersCount: integer,
    followingCount: integer,
    hasCrawled: truth,
    hasBlockedByUser: truth,
    source: text,
    info: text,
    address: text,
    email: text,
    originalFollowersCount: integer,
    isPublic: truth,
    mobileNumber: text,
    followStatus: integer,
    links,
  },
  undefined,
  { accountCategory: text, tagSubscribingCount: integer, businessInfo: BusinessInfo },
);
export type ProfileStatics = Infer<typeof ProfileStatics>;

/** A page's profile with its latest posts and its stories. */
export const ProfileResponse = record({
  pageStatisticsResource: ProfileStatics,
  contentMetadataResources: EmbeddedPosts,
  storyResources: StoryResource,
  links,
});
export type ProfileResponse = Infer<typeof ProfileResponse>;

/** One suggested user with some posts. */
export const ProfileResponseSuggestion = record(
  { pageStatisticsResource: ProfileStatics, contentMetadataResources: EmbeddedPosts },
  undefined,
  { links },
);
export type ProfileResponseSuggestion = Infer<typeof ProfileResponseSuggestion>;

const UserSuggestListResponseResources = record({ content: list(ProfileResponseSuggestion) }, undefined, {
  links,
});

/** Users that the feed offers between its posts: `count` of them together after every `period` posts. */
export const UserSuggestionResponse = record(
  {
    count: integer.required(),
    period: integer.required(),
    userSuggestListResponseResources: UserSuggestListResponseResources.required(),
  },
  undefined,
  { links },
);
export type UserSuggestionResponse = Infer<typeof UserSuggestionResponse>;

/** The user's own profile as it came last, for a start without a connection: the profile itself, then further posts. */
const ownPages = pageCopies(storageKey("dBKeysPostJsonListProfileRecent"), ProfileResponse);
export const keptProfile = ownPages.get;

/** Links are kept in the server's own form, and only it tells new ones. */
export const changeKeptProfile = ({ links: _, ...change }: Partial<ProfileStatics>): void =>
  ownPages.change(({ pageStatisticsResource: page }) => page && Object.assign(page, change));

const isOwn = (pageId: string): boolean => session().hasToken && pageId === session().userName;

/** Takes in what a reply tells of a page, and leaves out posts that the user has reported. */
function take(profile: ProfileResponse): ProfileResponse {
  const { pageStatisticsResource: page, contentMetadataResources: embedded } = profile;
  const { name } = page ?? {};
  if (name)
    void relations.check(name, { ...page, pageId: name, hasBlockedByUser: page?.hasBlockedByUser ?? false });
  if (!embedded) return profile;
  posts.add(embedded.content);
  return {
    ...profile,
    contentMetadataResources: { ...embedded, content: filterBlockedPage(embedded.content) },
  };
}

/** A further page need not name whose profile it is of. What comes of the user's own is kept. */
async function load(
  url: string,
  pageId: string,
  keep: (body: string) => void,
): Promise<Outcome<ProfileResponse>> {
  const loaded = await sessionRequest({
    url: withPageSize(url),
    read(reply) {
      const profile = ProfileResponse.fromJson(reply.json);
      if (profile && isOwn(profile.pageStatisticsResource?.name ?? pageId)) keep(reply.body);
      return profile;
    },
  });
  return mapped(loaded, take);
}

export const profileUrl = (pageId: string): string => api`pages/get_latest_contents/${pageId}`;

/** A page's profile with its latest posts. Refused with 404 when there is no such page. */
export async function loadProfile(
  pageId: string,
  url: string = profileUrl(pageId),
): Promise<Outcome<ProfileResponse>> {
  const loaded = await load(url, pageId, ownPages.start);
  if (!loaded.ok && loaded.status === 404) void relations.check(pageId, null);
  const page = loaded.ok ? loaded.value.pageStatisticsResource : null;
  if (page && isOwn(page.name ?? "")) noteOwn(page);
  return loaded;
}

function noteOwn({ isPublic, links }: ProfileStatics): void {
  box().put(isPublicProfile, isPublic ?? true);
  profilePicture.set(links.profilePicture ?? "");
}

/** What the user's own page tells about itself now. What was kept of its posts stays. */
export async function loadOwnPage(): Promise<Outcome<ProfileStatics>> {
  const page = await sessionRequest({
    url: profileUrl(session().userName),
    read: (reply) => ProfileResponse.fromJson(reply.json)?.pageStatisticsResource ?? null,
  });
  if (page.ok) noteOwn(page.value);
  return page;
}

/** Further posts of a page, by the `more` link of its profile. */
export async function loadProfilePosts(pageId: string, url: string): Promise<Outcome<PostPage>> {
  // A new post has only the first page kept, while a list that is on show may be much further down.
  const keep = (body: string) =>
    ownPages.add(body, ({ links }) => withoutTemplate(links.more) === withoutTemplate(url));
  return mapped(await load(url, pageId, keep), ({ contentMetadataResources, links }) => ({
    items: contentMetadataResources?.content ?? [],
    more: links.more,
  }));
}

// What the user has just made belongs to what is kept.
listenToAll(postMade, storyMade)(() => void loadProfile(session().userName));
