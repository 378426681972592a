import { type Infer, integer, list, record, text, truth } from "../record";
import { links } from "./links";
import { ContentMetadataResource } from "./post-lists";
import { StoryResource } from "./story";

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
  contentMetadataResources: ContentMetadataResource,
  storyResources: StoryResource,
  links,
});
export type ProfileResponse = Infer<typeof ProfileResponse>;

/** One suggested user with some posts. */
export const ProfileResponseSuggestion = record(
  { pageStatisticsResource: ProfileStatics, contentMetadataResources: ContentMetadataResource },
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
