import { ensure } from "./ensure";
import { type Device, Mailbox } from "./mailbox";
import { plain } from "./plain";
import { Ties } from "./ties";

const hashtags = /#[\p{L}\p{M}\p{Nd}_\u200c]+/gu;
const mentions = /@\w+(?:[.@]\w+)*/g;

export const qualities = ["original", "high", "medium", "low"] as const;
export type Quality = (typeof qualities)[number];

/** A file of the media port, with its size in bytes. */
export interface MediaFile {
  path: string;
  size: number;
}

export interface Picture {
  width: number;
  height: number;
  files: Record<Quality, MediaFile>;
}

/** A single file that serves for every quality. */
export const inEveryQuality = (file: MediaFile) =>
  Object.fromEntries(qualities.map((quality) => [quality, file])) as Picture["files"];

/** A picture, or a clip with the still that stands for it. */
export interface Medium extends Picture {
  still: Picture | null;
  /** What it shows, which makes two media alike. */
  subject: string | null;
}

export const rewards = ["DAILY", "POST", "LIKE", "COMMENT", "FOLLOW", "INVITE"] as const;
export type Reward = (typeof rewards)[number];

export interface Person {
  name: string;
  title: string;
  info: string;
  email: string;
  address: string;
  phone: string;
  /** The number that signs in, with "+" and the country's code. */
  mobile: string;
  language: "fa" | "en";
  avatar: MediaFile | null;
  isPublic: boolean;
  privacyChangedAt: number;
  /** Followers beyond the people of this network. */
  otherFollowers: number;
  /** For a page brought over from another network: its name, and the followers there. */
  source: string | null;
  originalFollowers: number | null;
  inviteCode: string;
  invitedWith: string | null;
  points: Record<Reward, { weekly: number; total: number }>;
  wheelTurn: { at: number; result: number } | null;
  /** The numbers of the uploaded address book. */
  contacts: string[];
}

export interface Comment {
  uuid: string;
  author: string;
  text: string;
  at: number;
}

export interface Post {
  id: string;
  author: string;
  title: string;
  /** The hashtags of its title, with "#". */
  tags: string[];
  createdAt: number;
  contents: Medium[];
  /** The id of each item's sound, or null. */
  sounds: (string | null)[];
  topic: string | null;
  /** A second topic that lists it. */
  alsoOn: string | null;
  /** The accent that is spoken or the region that is shown. */
  accent: string | null;
  products: string[];
  isPublic: boolean;
  preventComment: boolean;
  preventRepost: boolean;
  preventSave: boolean;
  privacyChangedAt: number;
  /** The id of the post that this one repeats. */
  repostOf: string | null;
  views: number;
  shares: number;
  /** Newest first. */
  comments: Comment[];
}

export interface Story {
  id: string;
  author: string;
  medium: Medium;
  createdAt: number;
}

export interface Sound {
  id: string;
  name: string;
  artist: string;
  seconds: number;
  file: MediaFile;
  cover: Picture;
  addedAt: number;
}

export interface Product {
  id: string;
  seller: string;
  name: string;
  description: string;
  category: string;
  parentCategory: string;
  rials: number;
  count: number;
  attributes: Record<string, string>;
  pictures: Picture[];
}

export interface ChatMessage {
  uuid: string;
  sender: string;
  at: number;
  encryptedBody: string;
}

/** A conversation. It is found by the names of its two members, sorted and joined by ",". */
export interface Chat {
  id: string;
  members: [string, string];
  /** Oldest first. */
  messages: ChatMessage[];
  /** Up to when each member has read, and up to when each has cleared the history. */
  seen: Map<string, number>;
  cleared: Map<string, number>;
}

/** One sign-in of one device. */
export interface Session {
  /** Until it has told its name, it has a part of the session's id. */
  device: Device & { isNamed: boolean };
  /** Where the device starts to read its account's mail. */
  firstMail: Record<MailKind, number>;
}

/** An account's devices are told of its own acts and its followers, and apart from that of its chats. */
export type MailKind = "app" | "chat";

/** All that a sample network knows, in memory. A restart brings it back to its beginning. */
export class World {
  readonly startedAt = Date.now();
  /** For tests: a template and an effect with a damaged file, and effects that can't be had. */
  hasFaults = false;
  /** Called when somebody has opened an account, and when somebody has sent a message. */
  onNewcomer = (_person: Person): void => {};
  onMessage = (_chat: Chat, _sender: Person): void => {};
  readonly people = new Map<string, Person>();
  readonly posts = new Map<string, Post>();
  readonly stories = new Map<string, Story>();
  readonly sounds = new Map<string, Sound>();
  readonly products = new Map<string, Product>();
  readonly chats = new Map<string, Chat>();

  readonly follows = new Ties();
  readonly requests = new Ties();
  readonly blocks = new Ties();
  readonly tagFollows = new Ties();
  readonly likes = new Ties();
  readonly savedPosts = new Ties();
  readonly savedSounds = new Ties();
  readonly reports = new Ties();
  readonly storyViews = new Ties();

  readonly signInCodes = new Map<string, { code: string; until: number }>();
  readonly endedSessions = new Set<string>();
  readonly recentActs = new Map<string, number[]>();

  readonly #mail = new Map<string, Mailbox>();
  readonly #sessions = new Map<string, Session>();
  readonly #tagNames = new Map<string, string>();
  #lastId = 10_000;

  /** An id for what is made from now on. */
  nextId(): string {
    return String(++this.#lastId);
  }

  /** The hashtags of a text, each spelt as it was first. */
  tagsIn(text: string): string[] {
    const tags = (text.match(hashtags) ?? []).map((tag) => ensure(this.#tagNames, plain(tag), () => tag));
    return [...new Set(tags)];
  }

  /** The people that a text mentions. */
  peopleIn(text: string): Person[] {
    const names = text.match(mentions)?.map((name) => name.slice(1).toLowerCase());
    return names ? [...this.people.values()].filter(({ name }) => names.includes(name.toLowerCase())) : [];
  }

  mailbox(kind: MailKind, name: string): Mailbox {
    return ensure(this.#mail, `${kind} ${name}`, () => new Mailbox());
  }

  /** What is known of a sign-in. One from before a restart is new to this network. */
  session(id: string): Session {
    return ensure(this.#sessions, id, () => ({
      device: { id: id.replaceAll("-", "").slice(0, 15), isNamed: false },
      firstMail: { app: 0, chat: 0 },
    }));
  }
}
