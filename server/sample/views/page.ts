/*
 * Builds what replies tell of a person's page, from the short form inside posts and chats to list
 * rows and the full profile. The forms share one core, which holds the reader's own standing to
 * the page, so the same page can look different to two readers. Counts and scores are worked out
 * anew on each call.
 */
import type { Reader } from "../access";
import { activeStories } from "../rules";
import { type Person, rewards } from "../world";
import { firstPage, type Link } from "./links";
import { mediaAddress } from "./media";

/**
 * Empty where there is no avatar; the links below leave the picture out instead.
 */
export const avatarAddress = (reader: Reader, { avatar }: Person): string =>
  avatar ? mediaAddress(reader, "people", avatar) : "";

export const pageLinks = (reader: Reader, person: Person): Link[] => [
  firstPage("recent", "pages/get_latest_contents/", person.name),
  firstPage("hottest", "pages/get_hottest_contents/", person.name),
  ...(person.avatar ? [{ rel: "profilePicture", href: avatarAddress(reader, person) }] : []),
];

/**
 * Adds one span over all kinds of reward: weekly points of 5 for DAILY, 10 for LIKE and 0 for the
 * others give 15.
 */
export const scoreOf = ({ points }: Person, span: "weekly" | "total"): number =>
  rewards.reduce((sum, reward) => sum + points[reward][span], 0);

/** How the reader stands to a page: 1 waits for its approval, 2 follows it. */
function followStatus({ world, person }: Reader, name: string): 1 | 2 | null {
  // Following is looked up first, so it wins over a request that is still there. Without a
  // signed-in person both lookups find nothing and the result is null.
  if (world.follows.has(person?.name, name)) return 2;
  return world.requests.has(person?.name, name) ? 1 : null;
}

/** What every reply tells of a page that it embeds. */
const standing = (reader: Reader, person: Person) => ({
  title: person.title,
  isPublic: person.isPublic,
  hasBlockedByUser: reader.world.blocks.has(reader.person?.name, person.name),
  followStatus: followStatus(reader, person.name),
  links: pageLinks(reader, person),
});

/**
 * The name must be a key of the people, since the person's fields are read without a check.
 */
export function pageView(reader: Reader, name: string) {
  const person = reader.world.people.get(name)!;
  return {
    pageId: name,
    ...standing(reader, person),
    hasStory: activeStories(reader.world, name).length > 0,
    score: scoreOf(person, "weekly"),
    scoreTotal: scoreOf(person, "total"),
  };
}

/**
 * Walks through all posts of the network for each call, so a long follow list repeats that walk
 * for each row. Reposts count for the one who reposted.
 */
const postsCount = ({ world }: Reader, name: string): number =>
  [...world.posts.values()].filter((post) => post.author === name).length;

/**
 * With 1200 other followers and 3 ties here, this gives 1203.
 */
const followersCount = ({ world }: Reader, { name, otherFollowers }: Person): number =>
  otherFollowers + world.follows.countTo(name);

/** A row of a follow list. */
export const followView = (reader: Reader, name: string) => ({
  ...pageView(reader, name),
  followersCount: followersCount(reader, reader.world.people.get(name)!),
  postsCount: postsCount(reader, name),
});

/** The head of a profile. */
export const profileView = (reader: Reader, person: Person) => ({
  name: person.name,
  ...standing(reader, person),
  postsCount: postsCount(reader, person.name),
  followersCount: followersCount(reader, person),
  followingCount: reader.world.follows.countFrom(person.name),
  tagSubscribingCount: reader.world.tagFollows.countFrom(person.name),
  info: person.info,
  address: person.address,
  email: person.email,
  mobileNumber: person.phone,
  ...(person.source && {
    source: person.source,
    hasCrawled: true,
    originalFollowersCount: person.originalFollowers,
  }),
});
