import { type Infer, integer, list, local, record, text, truth } from "../record";
import { TagListContent } from "./hashtag";
import { links } from "./links";

/** One page in a list of followers, of followed pages or of mutual contacts. */
export const ContentFollow = record({
  pageId: text,
  title: text,
  followersCount: integer,
  postsCount: integer,
  hasBlockedByUser: truth.or(false),
  links,
});
export type ContentFollow = Infer<typeof ContentFollow>;

export const ContentsListFollow = record({
  followResources: list(ContentFollow, { wrapped: true }),
  links,
});
export type ContentsListFollow = Infer<typeof ContentsListFollow>;

/** The hashtags that a page follows. */
export const ContentsListFollowTag = record({
  followResources: list(TagListContent, { wrapped: true }),
  links,
});
export type ContentsListFollowTag = Infer<typeof ContentsListFollowTag>;

/** A page that asks to follow the user. */
export const FollowRequestContent = record(
  { pageId: text, title: text, accepted: local<boolean>(false), links },
  undefined,
  { hasBlockedByUser: truth, hasStory: truth, isPublic: truth },
);
export type FollowRequestContent = Infer<typeof FollowRequestContent>;

const FollowRequestResources = record({
  content: list(FollowRequestContent, { onBadElement: "fail" }),
  links,
});

/** Follow requests. The next page is the inner link. */
export const FollowRequestResponse = record({ followResources: FollowRequestResources }, undefined, {
  links,
});
export type FollowRequestResponse = Infer<typeof FollowRequestResponse>;
