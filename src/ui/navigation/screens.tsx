import type { ComponentType } from "react";
import type { Page } from "~/data/people/page";
import type { ProfileStatics } from "~/data/people/profile";
import type { Post } from "~/data/posts/post";
import type { SeenIn } from "~/data/posts/seen-in";
import type { PostOrder } from "~/data/posts/subject-posts";
import type { StoryMetadata } from "~/data/stories/story";
import type { AddedSound } from "~/media/draft-item";
import type { SourceMedia } from "~/media/source-media";
import { openWhenLoaded } from "../dialogs/with-loading";
import type { Opened } from "./navigation";
import { ensureSignedIn } from "./sign-in-gate";

/** Where the user came from; the screen that opens reports it. */
interface Origin {
  seenIn: SeenIn;
  postId?: string;
}

/** A comment as the activity list speaks of it. */
export interface MentionedComment {
  pageId: string;
  message: string | null;
  /** Milliseconds since 1970, in digits. */
  timestamp: string | null;
}

/** Every screen that can be opened, with what it is given. Where its code lies stands in `app/screens.tsx`. */
export interface Screens {
  /** The tabs' own screens. That of the last tab is the user's `profile`. */
  feed: object;
  explore: object;
  chat: object;
  /** Posts that another list has loaded, opened on the one at `index`; `more` leads on from there. */
  posts: { seenIn: SeenIn; posts: readonly Post[]; index: number; more?: string | null };
  /** One post by its id, with similar ones behind it. With a `comment` it opens on what people say. */
  post: { postId: string; seenIn?: SeenIn; comment?: MentionedComment };
  /** From the newest one on, or from that which is meant. */
  comments: { post: Post; seenIn: SeenIn; comment?: MentionedComment };
  likers: { post: Post };
  reposters: { post: Post };
  insights: { post: Post };
  product: { productId: string; name: string };
  /** `pageId` is the user name; `url` the page's own link where a reply has named it. */
  profile: Origin & { pageId: string; url?: string | null };
  /** Named without its "#". */
  hashtag: Origin & { tagName: string; opensOn?: PostOrder };
  sound: Origin & { musicId: string; opensOn?: PostOrder };
  /** A page's followers and whom it follows; on the user's own also the hashtags. */
  follows: { pageId: string; shows: "followers" | "followings" };
  editProfile: { page: ProfileStatics };
  /** Groups of stories, of one page each, from the one at `index` on. Each begins with its first story. */
  stories: { groups: readonly (readonly StoryMetadata[])[]; index: number };
  /** What the user and another page write to each other. `shared` comes from another app, to be sent there. */
  conversation: { peer: Page; shared?: string | File };
  /** People whom the user can write to, and the search for others. */
  newChat: { shared?: string | File };
  findPeople: { shared?: string | File };
  activity: object;
  /** Pages that ask to follow the user's own private one. */
  followRequests: object;
  savedPosts: object;
  savedMusic: object;
  /** People of the phone's address book. */
  contacts: object;
  settings: object;
  accountSettings: object;
  privacySettings: object;
  language: object;
  theme: object;
  mediaQuality: object;
  pushSettings: object;
  /** Whether everybody sees the user's page, or followers alone. */
  privateAccount: object;
  blockedUsers: object;
  storyArchive: object;
  privacyPolicy: object;
  /** With files to begin with, at the camera with a sound that plays along, or at that for a story. */
  create: { files?: readonly File[]; sound?: AddedSound; isStory?: boolean };
  /** Records beside this video of somebody's. */
  duet: { other: SourceMedia; author: string | null };
  trendingMusic: object;
  newestMusic: object;
  trendingHashtags: object;
  score: object;
  searchByMedia: object;
  cultures: object;
  leaderboard: object;
  search: object;
}

type ScreenView<Given> = ComponentType<Given> & {
  /** Reads what it shows at once, where the phone has that. */
  prepare?: (given: Given) => Promise<void>;
};

interface ScreenRow<Given> {
  /** Its code loads when it is first opened, unless every start needs it. */
  load: () => ScreenView<Given> | Promise<ScreenView<Given>>;
  /** A guest signs in first. */
  forMembers?: boolean;
  /** Lies over the whole app, without the tab bar. */
  overTabs?: boolean;
  /** It doesn't slide in: what the user taps for stands at once. */
  isQuick?: boolean;
  /** The user makes or writes something there. */
  forWork?: boolean;
}

export type ScreenTable = { readonly [Name in keyof Screens]: ScreenRow<Screens[Name]> };

let table: ScreenTable | null = null;

/** The app tells where the screens are: the features don't know each other. */
export function provideScreens(screens: ScreenTable): void {
  table = screens;
}

const rowOf = <Name extends keyof Screens>(name: Name) => table![name] as ScreenRow<Screens[Name]>;

const loaded = new Map<keyof Screens, unknown>();

/**
 * A screen's code, or the promise of it. Once it is there, the screen opens within the tap: browsers take several rounds
 * for any `import`.
 */
export function codeOf<Name extends keyof Screens>(
  name: Name,
): ScreenView<Screens[Name]> | Promise<ScreenView<Screens[Name]>> {
  if (loaded.has(name)) return loaded.get(name) as ScreenView<Screens[Name]>;
  const code = rowOf(name).load();
  if (!(code instanceof Promise)) return code;
  return code.then((Screen) => {
    loaded.set(name, Screen);
    return Screen;
  });
}

/** Loads the code of a screen that is likely to be opened next. */
export async function loadAhead(name: keyof Screens): Promise<void> {
  try {
    await codeOf(name);
  } catch {
    // Without a connection it loads when it is wanted.
  }
}

/** Opens a screen: `go("profile", { pageId, … })`. Gives nothing where a guest turned away or the code couldn't load. */
export async function go<Name extends keyof Screens>(
  name: Name,
  given: Screens[Name],
): Promise<Opened<void> | undefined> {
  const { forMembers, overTabs, isQuick, forWork } = rowOf(name);
  if (forMembers && !(await ensureSignedIn())) return;
  return openWhenLoaded(
    async () => {
      const Screen = await codeOf(name);
      await Screen.prepare?.(given);
      return <Screen {...given} />;
    },
    { overTabs, isQuick, forWork },
  );
}
